/*
 * Runs the popup that warns of the pack's end: the view turns a click on its button into an event,
 * and the presenter answers by opening the pack's screen and closing the popup.
 */
#include "client/features/missions/progress_pack/screen/ui/mission_progress_pack_notice_popups.h"

#include "client/features/missions/progress_pack/mission_progress_pack_model.h"
#include "client/features/missions/progress_pack/open_mission_progress_pack_main_view_command.h"

namespace qs::missions {

void MissionProgressPackExpiresSoonView::Initialize() {
  BaseClosableView::Initialize();
  OkButton->Clicked += {this, [this] { OkButtonClicked(); }};
}

void MissionProgressPackExpiresSoonPresenter::Initialize() {
  View().OkButtonClicked += {this, &MissionProgressPackExpiresSoonPresenter::OnOkButtonClicked};
  View().CloseClicked += {this, &MissionProgressPackExpiresSoonPresenter::CloseView};
}

void MissionProgressPackExpiresSoonPresenter::OnOkButtonClicked() {
  // Asked at the click, since the pack may have ended while the popup was open.
  if (_pack.ShouldShowProgressPack()) _openPack.Execute();
  CloseView();
}

}  // namespace qs::missions
