#pragma once

#include "client/features/notices/ui/base_player_notice_presenter.h"
#include "client/features/notices/ui/default_player_notices_view.h"

namespace qs::notices {

// Shows a notice as the backend wrote it, with a button for each answer.
class DefaultPlayerNoticePresenter : public views::Presenter<DefaultPlayerNoticesView, BasePlayerNoticePresenter> {
 public:
  void Initialize() override;
};

}  // namespace qs::notices
