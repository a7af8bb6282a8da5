/*
 * Lays out the orbs, picks the title and reports the claim click. The container extends the base
 * layout with a card and an effect for jackpot orbs.
 */
#include "client/features/zarnel/strikes/ui/zarnel_strikes_final_orb_view.h"

#include "api/shared/records.h"
#include "client/features/rewards/reward_extensions.h"
#include "engine/scene/game_object.h"

namespace qs::zarnel {

void ZarnelStrikesFinalOrbsContainer::Initialise(const rewards::RewardPacksPayload& payload) {
  FinalOrbsContainer::Initialise(payload);
  const auto& orbs = payload.Collections();
  // The first pack of the first collection decides for the whole payload. An empty payload is
  // tested first, so front() is not called on it.
  const bool isJackpotCard = !orbs.empty() && rewards::RewardExtensions::IsJackpotCardOrb(orbs.front().Packs.front());
  JackpotCard->SetActive(isJackpotCard);
  OrbEffect->SetActive(isJackpotCard);
  if (!isJackpotCard || !SingleOrb()) return;
  // The scale is set outright, but the offset is added to the current height: with the default 12,
  // an orb at 5 moves to 17.
  SingleOrb()->SetLocalScale({JackpotOrbScale, JackpotOrbScale, JackpotOrbScale});
  SingleOrb()->SetLocalPosition(SingleOrb()->LocalPosition() + Vector3(0, JackpotOrbOffset, 0));
}

void ZarnelStrikesFinalOrbView::Initialize() {
  ClaimButton->Clicked += {this, &ZarnelStrikesFinalOrbView::OnClaimClicked};
}

void ZarnelStrikesFinalOrbView::Configure(const rewards::RewardPacksPayload& payload) {
  Orbs->Initialise(payload);
  const auto& orbs = payload.Collections();
  // An empty payload gets the title for several orbs.
  Title->Translate(!orbs.empty() && orbs.front().Packs.size() == 1 ? SingleOrbTitleKey : SeveralOrbsTitleKey);
}

void ZarnelStrikesFinalOrbView::OnClaimClicked() {
  ClaimButton->Interactable = false;
  ClaimClicked();
}

}  // namespace qs::zarnel
