/*
 * Declares the popup for won orbs and the container that draws them. The presenter calls
 * Configure, which fills the container and sets the title, and then waits for ClaimClicked. The
 * claim button is disabled by a click and stays so until OfferAgain.
 */
#pragma once

#include <string>

#include "client/features/rewards/item_views/final_orbs_container.h"
#include "client/gui/views/root_view.h"
#include "client/gui/widgets/localizable.h"
#include "engine/ui/button.h"

namespace qs::zarnel {

// Can also show the orbs of a jackpot card.
class ZarnelStrikesFinalOrbsContainer final : public rewards::FinalOrbsContainer {
 public:
  Ref<GameObject> JackpotCard{"_jackpotCard"};
  Ref<GameObject> OrbEffect{"_orbEffect"};
  // Applied to all three axes of a single jackpot orb, so the default shrinks it to nine tenths.
  Setting<float> JackpotOrbScale{"_jackpotOrbScale", 0.9f};
  Setting<float> JackpotOrbOffset{"_jackpotOrbOffset", 12};

  // Runs the base layout first and then adjusts the result.
  void Initialise(const rewards::RewardPacksPayload& payload) override;
};

// The orbs that the player has won in the week.
class ZarnelStrikesFinalOrbView final : public views::RootView {
 public:
  Event<> ClaimClicked;

  Setting<std::string> SingleOrbTitleKey{"_singleOrbTitleKey"};
  Setting<std::string> SeveralOrbsTitleKey{"_multipleOrbsTitleKey"};
  Ref<widgets::Localizable> Title{"_titleText"};
  Ref<Button> ClaimButton{"_claimButton"};
  Ref<ZarnelStrikesFinalOrbsContainer> Orbs{"_finalOrbsContainer"};

  void Initialize() override;

  void Configure(const rewards::RewardPacksPayload& payload);
  void OfferAgain() { ClaimButton->Interactable = true; }

 private:
  void OnClaimClicked();
};

}  // namespace qs::zarnel
