/*
 * Switches a badge on together with its separator, fills in its texts and plays the two animations
 * one after the other.
 */
#include "client/features/crm/payment_complete/ui/badge_view.h"

#include <utility>

#include "base/format.h"
#include "engine/scene/game_object.h"

namespace qs::crm {

bool BadgeView::IsActive() const { return Owner().IsActive(); }

void BadgeView::SetActive() {
  Owner().SetActive(true);
  SeparatorAnimation->Owner().SetActive(true);
}

// Expects a whole percentage, not a fraction: 15 becomes "+15%".
void BadgeView::SetPercentIncrease(int percent) { PercentIncreaseText->SetText(Format("+{0}%", percent)); }

void BadgeView::SetDescription(std::string argument) { Description->Translate({}, {std::move(argument)}); }

Task<> BadgeView::Show() {
  // Awaited first, so the badge appears only after its separator has finished.
  co_await SeparatorAnimation->Play();
  co_await ShowAnimation->Play();
}

}  // namespace qs::crm
