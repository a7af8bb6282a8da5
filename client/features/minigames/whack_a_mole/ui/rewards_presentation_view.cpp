/*
 * Fills a fixed row of items with the prizes of a stage and switches the spare items off. The
 * popup's animation then calls PlayNextEffect, which goes through the same row with its own
 * counter. Rewards beyond the last item are not shown.
 */
#include "client/features/minigames/whack_a_mole/ui/rewards_presentation_view.h"

#include "base/format.h"
#include "base/text.h"
#include "client/features/minigames/whack_a_mole/amount_text.h"
#include "engine/scene/game_object.h"

namespace qs::whack_a_mole {

void RewardsPresentationItem::Show(const PresentedReward& reward) {
  Owner().SetActive(true);
  const std::string amount = AmountText(reward.Amount);
  // Set before the lookup, so a type without assets still shows its plain amount.
  Amount->SetText(amount);
  const RewardAssetData* assets = Assets->Find(reward.Type);
  if (!assets) return;
  Icon->SetOverrideSprite(assets->Icon);
  Amount->SetMaterial(assets->TextMaterial);
  if (!Trim(*assets->StringFormat).empty()) Amount->SetText(Format(*assets->StringFormat, amount));
}

void RewardsPresentationView::OnCreated() {
  CloseButton->Clicked += {this, [this] {
                             // A second tap while the popup hides must not raise Closing again.
                             if (IsHiding()) return;
                             Hide();
                             Closing();
                           }};
}

void RewardsPresentationView::Show(const std::string& stage, const std::vector<PresentedReward>& rewards) {
  Title->SetText("LEVEL " + stage);
  for (std::size_t i = 0; i < Items.size(); ++i) {
    if (i < rewards.size()) {
      Items[i]->Show(rewards[i]);
    } else {
      Items[i]->Owner().SetActive(false);
    }
  }
}

void RewardsPresentationView::PlayNextEffect() {
  if (_shownItems >= Items.size()) return;
  // The counter also passes inactive items, which keeps it in step with the animation: with two
  // rewards for four items, the third and fourth calls play nothing.
  const auto& item = Items[_shownItems++];
  if (item->Owner().IsActive()) item->Effect->SetTrigger("Show");
}

}  // namespace qs::whack_a_mole
