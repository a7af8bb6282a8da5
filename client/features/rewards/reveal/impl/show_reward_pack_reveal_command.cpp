/*
 * Decides whether packs hold anything worth showing, and opens the reveal for them at once or
 * after the running flights. Execute filters the rewards, bundles them with the options and makes
 * sure that their amounts are withheld. Then Open runs, either directly or from OpenAfterFlights,
 * which keeps a waiting view open in the meantime. The filtered list only decides what counts as
 * usable; the packs themselves travel on unchanged.
 */
#include "client/features/rewards/reveal/impl/show_reward_pack_reveal_command.h"

#include <utility>

#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/rewards/allocated_items/allocated_item_time_extension_animation_model.h"
#include "client/features/rewards/card_collection.h"
#include "client/features/rewards/live_ops_rewards.h"
#include "client/features/rewards/reveal/ui/reward_packs_reveal_payload.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/waits.h"

namespace qs::rewards {

using views::ViewDefinitions;
using views::ViewLayerNames;

bool ShowRewardPackRevealCommand::Execute(std::shared_ptr<const RewardPacksPayload> payload,
                                          RewardPackRevealOptions options) {
  if (payload->Collections().empty()) return false;
  const auto running =
      LiveOpsRewards::FilterOutFinishedLiveOpsEvents(payload->GetAllRewardsFromRewardPacks(), _liveOps);
  // Availability is read once, when the filter is made, so all rewards are judged by the same
  // answer.
  const auto usable = running.Where([hasCards = _cards.IsAvailable()](const auto& reward) {
    return hasCards || TypeOf(reward) != RewardType::CollectablesBox;
  });
  // Initialisers run in order, so `payload` is already moved from when the later ones are
  // evaluated. From here on, the packs must be reached through `reveal`.
  RevealPayload reveal = std::make_shared<RewardPacksRevealPayload>(RewardPacksRevealPayload{
      .RewardPacksPayload = std::move(payload),
      .TotalRewards = usable.ToVector(),
      .ShouldOpenCollectablesHomeAfterReveal = options.ShouldOpenCollectablesHomeAfterReveal,
      .ShouldHideCollectablesButton = options.ShouldHideCollectablesButton,
      .MaxRewardPacksFlow = options.MaxRewardPacksFlow,
      .OnRewardPackRevealCompleted = std::move(options.OnRewardPackRevealCompleted),
  });
  // This must come before the withholding, so that nothing is withheld for a reveal that does not
  // open.
  if (reveal->TotalRewards.empty()) return false;
  auto& withheld = reveal->RewardPacksPayload->Withheld;
  // Amounts that the payload already carries are kept, and not withheld a second time. The new
  // ones are stored in the caller's payload object, so they last as long as that does.
  if (withheld.empty()) withheld = _collection.Withhold(reveal->TotalRewards);
  if (IsAnyRewardFlying()) {
    // Here the result true means that the reveal is on its way, not that it is open yet.
    Spawn(OpenAfterFlights(std::move(reveal), options.OpenOnPopupsUpper));
    return true;
  }
  Open(std::move(reveal), options.OpenOnPopupsUpper);
  return true;
}

bool ShowRewardPackRevealCommand::IsAnyRewardFlying() const {
  return _flights.HasActiveCollectionAnimation() || _timeExtensions.HasActiveTimeExtensionAnimation();
}

// Tests every frame instead of waiting for the end events, because flights that a change of screen drops raise none.
Task<> ShowRewardPackRevealCommand::OpenAfterFlights(RevealPayload payload, bool openOnPopupsUpper) {
  const auto& waitingView = ViewDefinitions::RewardPacksRevealWaitForCollectionAnimation;
  _viewManager.OpenView(waitingView);
  co_await WaitUntil([this] { return !IsAnyRewardFlying(); }, Token());
  // A reveal on its layer replaces it. If it closed first, the screen below would get the focus in between and take the
  // reveal for closed. Another reveal that waited too may already have replaced it.
  if (!openOnPopupsUpper && _viewManager.IsViewOpen(*waitingView)) {
    _viewManager.CloseCurrentViewOnLayer(ViewLayerNames::PopupsUpper);
  }
  Open(std::move(payload), openOnPopupsUpper);
}

void ShowRewardPackRevealCommand::Open(RevealPayload payload, bool openOnPopupsUpper) {
  const auto& reveal = ViewDefinitions::RewardPacksReveal;
  _viewManager.OpenView(openOnPopupsUpper ? reveal->Clone(ViewLayerNames::PopupsUpper) : reveal,
                        {.Payload = views::Payload(std::move(payload)), .ClosePopups = !openOnPopupsUpper});
}

}  // namespace qs::rewards
