#pragma once

#include "client/gui/views/sub_view.h"
#include "engine/assets/asset_field.h"

namespace qs::topbar {

class TopBarView;
class TopBarViewProvider;

// The place of the top bar on a screen, and all that a screen needs to have one:
//   Ref<topbar::TopBarContainerView> TopBar{"_topBarContainer"};
class TopBarContainerView final : public views::SubView {
 public:
  TopBarContainerView();
  ~TopBarContainerView() override;

  Asset<TopBarViewProvider> TopBarProvider;
  Setting<bool> ShouldUpdateSaleTimerSortingLayer{"_shouldUpdateSaleTimerSortingLayer"};

  void SetupTopBarView(bool isNew);
  // Returns the area that the bar covers. Throws MissingReferenceException before the bar is set up.
  RectTransform& TopBarRectTransform() const;

 private:
  Handle<TopBarView> _topBarView;
};

}  // namespace qs::topbar
