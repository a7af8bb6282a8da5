#pragma once

#include <string>

#include "client/features/notices/ui/base_player_notices_view.h"
#include "client/features/notices/ui/text_with_hyperlinks.h"
#include "engine/ui/scroll_view.h"

namespace qs::notices {

// A notice with a header and a body. A long notice can be answered only after it is scrolled to the end.
class DefaultPlayerNoticesView : public BasePlayerNoticesView {
 public:
  Ref<Text> Header{"_header"};
  Ref<TextWithHyperlinks> Body{"_textWithHyperlinks"};
  Ref<ScrollView> BodyScrollRect{"_bodyScrollRect"};

  void Initialize() override;
  void ConfigureView(std::string header, const std::string& body);

  void OnLateUpdate() override;

 protected:
  bool ShouldEnableButtons() const override { return BasePlayerNoticesView::ShouldEnableButtons() && _isRead; }

 private:
  bool IsScrolledToTheBottom() const;

  bool _isRead = false;
  bool _canCheckScrollContent = false;
};

// Separate classes, because the view's class selects the presenter.
class GdprPlayerNoticeView final : public DefaultPlayerNoticesView {};
class AgeAssurancePlayerNoticesView final : public DefaultPlayerNoticesView {};
class AgeAssuranceFailedView final : public DefaultPlayerNoticesView {};

}  // namespace qs::notices
