/*
 * Connects the buttons of two message popups. Both can simply be closed; the intro's explore
 * button also runs the command that opens the strikes, after it has asked for the close.
 */
#include "client/features/zarnel/strikes/ui/zarnel_strikes_message_presenters.h"

#include "client/features/zarnel/open_zarnel_strikes_command.h"

namespace qs::zarnel {

void ZarnelStrikesIntroPresenter::Initialize() {
  View().CloseClicked += {this, &ZarnelStrikesIntroPresenter::CloseView};
  View().ExploreButton->Clicked += {this, &ZarnelStrikesIntroPresenter::Explore};
}

void ZarnelStrikesIntroPresenter::Explore() {
  CloseView();
  _open->Execute();
}

void ZarnelStrikesAsyncRewardsPopupPresenter::Initialize() {
  View().GreatButton->Clicked += {this, &ZarnelStrikesAsyncRewardsPopupPresenter::CloseView};
}

}  // namespace qs::zarnel
