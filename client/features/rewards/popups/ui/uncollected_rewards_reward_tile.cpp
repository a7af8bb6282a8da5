/*
 * Draws an orb's tile in up to two passes. ApplyData sets the look from the state and count and
 * removes any earlier price; ApplyTradingData then overrides part of it for an orb on offer,
 * leaving the count and the red bubble alone.
 */
#include "client/features/rewards/popups/ui/uncollected_rewards_reward_tile.h"

#include "engine/scene/game_object.h"

namespace qs::rewards {

void UncollectedRewardsRewardTile::OnCreated() {
  TileButton->Clicked += {this, [this] { OnButtonPressed(RewardPackId); }};
}

void UncollectedRewardsRewardTile::ApplyData(State state, int count) {
  ActiveGlow->SetActive(state == State::Unlocked);
  ShowSelected(state == State::Selected);
  Count->SetText(std::to_string(count));
  RedBubble->SetActive(count > 0);
  ShowLocked(state == State::Locked);
  // A selected tile is not clickable after this pass, just like a locked one; an offer makes
  // either clickable again.
  TileButton->Interactable = state == State::Unlocked;
  DiamondCostContainer->SetActive(false);
}

void UncollectedRewardsRewardTile::ApplyTradingData(const wallet::OrbDiamondTradeActionData& offer, bool isSelected) {
  DiamondCost->SetText(std::to_string(offer.Cost));
  ShowSelected(isSelected);
  // Unlike in ApplyData, a selected tile keeps this glow along with its selection effects.
  ActiveGlow->SetActive(true);
  DiamondCostContainer->SetActive(true);
  ShowLocked(false);
  TileButton->Interactable = true;
}

void UncollectedRewardsRewardTile::ShowSelected(bool isSelected) {
  for (const auto* each : {&SelectedGlow, &SelectedFlare, &SelectedOutline}) (*each)->SetActive(isSelected);
}

// The image's material reads the red channel as "locked" and draws the orb grey.
void UncollectedRewardsRewardTile::ShowLocked(bool isLocked) { OrbImage->SetColor({isLocked ? 1.0f : 0.0f, 1, 1, 1}); }

}  // namespace qs::rewards
