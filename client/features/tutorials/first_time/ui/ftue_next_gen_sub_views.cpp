/*
 * Drives three panels of the journey view. One shows the coin amount from the current step's
 * rewards, one animates as a lobby tile expands or collapses, and one passes its next button on to
 * the bonus tutorial.
 */
#include "client/features/tutorials/first_time/ui/ftue_next_gen_sub_views.h"

#include <algorithm>

#include "api/shared/records.h"
#include "client/core/app/topbar_model.h"
#include "client/core/utils/currency_format_util.h"
#include "client/features/lobby/lobby_model.h"
#include "client/features/rewards/reward_types.h"
#include "client/features/tutorials/first_time/impl/ftue_next_gen_bonus_ready_tutorial_manager.h"
#include "client/features/tutorials/first_time/impl/ftue_next_gen_model.h"
#include "client/features/tutorials/journeys_extensions.h"

namespace qs::tutorials {

void FtueNextGenWelcomeBonusPresenter::Initialize() {
  const auto rewards =
      JourneysExtensions::GetCurrentStepRewards(_ftue.GetJourney(FtueNextGenTutorialType::FirstAppOpening));
  if (!rewards) return;
  const auto coins = std::ranges::find(*rewards, rewards::RewardType::Coins, &rewards::TypeOf);
  // The cast gives null for a coin reward that carries no value, so that case and a missing coin
  // entry both end at the check below, and the text stays as it was.
  const auto amount = coins == rewards->end() ? nullptr : std::dynamic_pointer_cast<api::shared::IValueReward>(*coins);
  if (!amount) return;
  View().RewardAmountText->SetText(utils::CurrencyFormatUtil::Format(amount->Value, /*useShrinking=*/false));
}

void FtueNextGenSelectGamePresenter::Initialize() {
  // Dispose ends this operation, so the two calls have to stay paired.
  _topBar.StartBlockingOperation();
  _lobby.IsInMaximisedState().OnChange += {this, &FtueNextGenSelectGamePresenter::OnTileExpanded};
}

void FtueNextGenSelectGamePresenter::Dispose() { _topBar.EndBlockingOperation(); }

void FtueNextGenSelectGamePresenter::OnTileExpanded(bool isExpanded) {
  // An expanded tile triggers Out and a collapsed one In. The hashes are built once, on the first
  // call.
  static const AnimatorHash kIn("In"), kOut("Out");
  View().Motion->SetTrigger(isExpanded ? kOut : kIn);
}

void FtueNextGenBonusReadyPresenter::Initialize() {
  View().SubStepView->GoNextSubStep +=
      {&_tutorial, &FtueNextGenBonusReadyTutorialManager::CollectBonusAndAdvanceJourney};
}

}  // namespace qs::tutorials
