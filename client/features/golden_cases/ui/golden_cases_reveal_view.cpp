/*
 * Plays the opening of one case over the board and then hands out its prize. Show starts a reveal,
 * which ends once, either when the case reports that it is complete or when the player skips it.
 * Only then does the claim button appear, and its press passes the stored prize on. Initialize has
 * to come before Show, since it sets the sounds and the handlers.
 */
#include "client/features/golden_cases/ui/golden_cases_reveal_view.h"

#include <utility>

#include "api/shared/records.h"
#include "engine/scene/game_object.h"

namespace qs::golden_cases {

void GoldenCasesRevealView::Initialize(const GoldenCasesCoinPiles& coinPiles, GoldenCasesSoundManager& sounds) {
  _sounds = &sounds;
  SkipButton->Clicked += {this, &GoldenCasesRevealView::SkipReveal};
  ClaimButton->Clicked += {this, &GoldenCasesRevealView::OnClaimPressed};
  for (GoldenCaseItem* each : {JackpotCase.Get(), RegularCase.Get()}) {
    each->Initialize(coinPiles);
    each->RevealComplete += {this, &GoldenCasesRevealView::EnableClaimAndDisableSkip};
    each->CaseLand += {this, [this] { _sounds->PlaySound(_sounds->CaseLands); }};
  }
  Hide();
}

// A case plays its animation when it becomes visible.
void GoldenCasesRevealView::Show(GoldenCaseItemRank rank, Prize prize) {
  _prize = std::move(prize);
  // Has to be set before CurrentCase is called below, which chooses the case by this flag.
  _isJackpot = IsJackpotCase(*_prize);
  _isRevealing = true;
  ClaimButton->Owner().SetActive(false);
  SkipButton->Owner().SetActive(true);
  SkipButton->Interactable = true;
  JackpotCase->Owner().SetActive(_isJackpot);
  RegularCase->Owner().SetActive(!_isJackpot);
  Overlay->SetActive(true);
  CurrentCase().Configure(rank, *_prize);
}

void GoldenCasesRevealView::EnableClaimAndDisableSkip() {
  // Lets only the first call of a reveal through. A skip calls this method directly, so a
  // RevealComplete for the same reveal must not play the sounds or raise RevealFinished again.
  // After Hide the flag is false as well, and a late call changes nothing.
  if (!std::exchange(_isRevealing, false)) return;
  SkipButton->Owner().SetActive(false);
  ClaimButton->Owner().SetActive(true);
  ClaimButton->Interactable = true;
  if (_isJackpot) {
    _sounds->PlaySound(_sounds->Cheer);
    _sounds->PlaySound(_sounds->Bell);
  } else {
    _sounds->PlaySound(_sounds->OpenCase);
  }
  RevealFinished();
}

void GoldenCasesRevealView::SkipReveal() {
  SkipButton->Interactable = false;
  CurrentCase().SkipReveal();
  EnableClaimAndDisableSkip();
  SkipPressed();
}

void GoldenCasesRevealView::OnClaimPressed() {
  ClaimButton->Interactable = false;
  // Takes the prize out of the field, so another press before the next Show finds null and claims
  // nothing.
  if (const Prize prize = std::exchange(_prize, nullptr)) ClaimPressed(prize, ClaimButton->Rect().Position());
}

void GoldenCasesRevealView::Hide() {
  _isRevealing = false;
  for (GameObject* each :
       {Overlay.Get(), &SkipButton->Owner(), &ClaimButton->Owner(), &JackpotCase->Owner(), &RegularCase->Owner()}) {
    each->SetActive(false);
  }
}

}  // namespace qs::golden_cases
