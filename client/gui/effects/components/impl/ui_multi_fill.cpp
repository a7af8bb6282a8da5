/*
 * Spreads one amount evenly over several fills, in order.
 */
#include "client/gui/effects/components/ui_multi_fill.h"

template class qs::KnownComponent<qs::effects::UIMultiFill>;

namespace qs::effects {

void UIMultiFill::Fill(float amount) {
  // Four fills at 0.6 get 2.4, 1.4, 0.4 and -0.6, so the first two glows are lit.
  float remaining = static_cast<float>(Fills.size()) * amount;
  for (std::size_t i = 0; i < Fills.size(); ++i) {
    Fills[i]->FillAmount = remaining;
    if (i < Glows.size() && Glows[i]) Glows[i]->SetActive(remaining >= 1);
    remaining -= 1;
  }
}

}  // namespace qs::effects
