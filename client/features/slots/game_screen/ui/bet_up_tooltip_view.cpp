/*
 * Turns calls from outside into animator flags, orb tints and captions, and leaves it to the
 * caller when the tooltip shows or hides. InitializeBeetUpTooltip passes control to the presenter
 * through two events, whose handlers call back into this view. The two tutorial methods work as a
 * pair on one stored handle.
 */
#include "client/features/slots/game_screen/ui/bet_up_tooltip_view.h"

#include <utility>

#include "client/core/utils/currency_format_util.h"
#include "client/features/tutorials/tutorial_subject.h"
#include "engine/scene/game_object.h"

namespace qs::slots {
namespace {

constexpr AnimatorHash kIsShownParameter = "IsShown";
constexpr AnimatorHash kIsMaxBetParameter = "isMaxBet";

}  // namespace

void BetUpTooltipView::ActivateObject(bool activate) { Owner().SetActive(activate); }

void BetUpTooltipView::InitializeBeetUpTooltip() {
  // The orb count has to go out first, because the presenter's Configure handler compares the
  // tiers with it.
  DefineTierAmount(static_cast<int>(OrbImages.size()));
  Configure();
}

void BetUpTooltipView::DisplayBeetUpTooltip() { Tooltip->SetBool(kIsShownParameter, true); }
void BetUpTooltipView::HideBeetUpTooltip() { Tooltip->SetBool(kIsShownParameter, false); }

void BetUpTooltipView::InitializeTutorialSubject() {
  _spinToWinTutorialSubject = &Owner().Add<tutorials::TutorialSubject>();
  _spinToWinTutorialSubject->Highlight();
}

void BetUpTooltipView::ResetTutorialSubject() {
  // Empties the handle before the subject is destroyed, so a second reset, or one without a
  // subject, does nothing.
  const auto subject = std::exchange(_spinToWinTutorialSubject, nullptr);
  if (!subject) return;
  subject->Reset();
  Destroy(*subject);
}

// The orbs' material reads its look from the red and blue channels.
void BetUpTooltipView::SetImageEffect(int orbIndex, BetUpOrbState state) {
  Image& orb = *OrbImages[orbIndex];
  const auto tint = [&](float red, float blue) { orb.Tint = Color{red, orb.Tint->G, blue, orb.Tint->A}; };
  switch (state) {
    case BetUpOrbState::Active:
      return tint(0, 1);
    case BetUpOrbState::Locked:
      return tint(1, 0.3f);
    case BetUpOrbState::MaxActive:
      return tint(1, 1);
  }
}

void BetUpTooltipView::SetBetTexts(std::int64_t totalBet, std::int64_t maxBet, std::int64_t minBet) {
  const bool isTooLow = totalBet < minBet;
  // With tiers of 1,000 and 5,000, a bet of 999 is too low, 1,000 is normal and 5,000 is max. As
  // long as minBet does not exceed maxBet, exactly one caption shows.
  const bool isMax = totalBet >= maxBet;
  if (isTooLow) MinBet->Translate(*MinBet->TranslationKey, {utils::CurrencyFormatUtil::Format(minBet, false)});
  Tooltip->SetBool(kIsMaxBetParameter, isMax);
  TextMinBet->SetActive(isTooLow);
  TextMaxBet->SetActive(isMax);
  TextNormal->SetActive(!isTooLow && !isMax);
}

}  // namespace qs::slots
