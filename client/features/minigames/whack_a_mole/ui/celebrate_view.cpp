/*
 * Fills the popup that celebrates one reward and decides how it goes away. Show keeps the reward
 * type, looks up the icon and texts for it, and then either leaves one of two buttons visible or
 * starts a timer. The buttons and the timer all lead to HideAsReward, which picks the closing
 * animation by the kept type, so Show has to run before the popup can close properly.
 */
#include "client/features/minigames/whack_a_mole/ui/celebrate_view.h"

#include "base/format.h"
#include "client/core/utils/timing/timer.h"
#include "client/features/liveops/runtime/ui_style.h"
#include "client/features/minigames/whack_a_mole/amount_text.h"
#include "engine/scene/game_object.h"

namespace qs::whack_a_mole {
namespace {

// A quantity of 5 gives "x5" for hammers; a currency gets the bare amount, and other types get an
// empty text.
std::string CelebratedAmount(const CelebratePopupData& data) {
  if (IsHammer(data.Type)) return "x" + AmountText(data.Quantity);
  return IsCurrency(data.Type) ? AmountText(data.Quantity) : "";
}

std::string CelebrationText(const RewardAssetData& assets) {
  const auto style = liveops::UiStyle::Current();
  const auto* styled = style ? style->FindText(assets.CelebrationTextTag) : nullptr;
  return styled ? *styled->Value : *assets.CelebrationText;
}

}  // namespace

void CelebrateView::OnCreated() {
  CollectButton->Clicked += {this, &CelebrateView::HideAsReward};
  ContinueButton->Clicked += {this, &CelebrateView::HideAsReward};
}

void CelebrateView::Show(const CelebratePopupData& data) {
  _type = data.Type;
  const RewardAssetData* assets = data.RewardName.empty() ? Assets->Find(data.Type) : Assets->Find(data.RewardName);
  // When neither branch applies, the title is left as it was.
  if (data.IsUpdatedHammers) {
    Title->SetText(NewHammersTitle);
  } else if (!data.TitleOverride.empty()) {
    Title->SetText(data.TitleOverride);
  }
  Description->SetText(Describe(data, assets));
  Amount->SetText(CelebratedAmount(data));
  if (assets) {
    RewardIcon->SetSprite(assets->Icon);
    Amount->SetMaterial(assets->TextMaterial);
  }
  CollectButton->Owner().SetActive(!data.AutoClose && !IsNextLevelItem(_type));
  ContinueButton->Owner().SetActive(!data.AutoClose && IsNextLevelItem(_type));
  if (!data.AutoClose) return;
  ButtonEffect->SetActive(false);
  utils::SetTimeout(*this, {this, &CelebrateView::HideAsReward}, AutoCloseTime);
}

std::string CelebrateView::Describe(const CelebratePopupData& data, const RewardAssetData* assets) const {
  if (data.IsUpdatedHammers) return NewHammersDescription;
  if (!assets) return "";
  const std::string text = CelebrationText(*assets);
  if (!IsNextLevelItem(data.Type)) return text;
  // The reward's text is itself a pattern: its {0} takes either the closing line or the count.
  // With 2 items left the inner text becomes "Only <color=yellow>2</color> more to find!" under
  // the default setting.
  if (data.IsFinalGoalItem) return Format(text, *MoveToNextStage);
  return Format(text, Format(*MoreItemsToFind, Format("<color=yellow>{0}</color>", data.GoalItemsLeft)));
}

void CelebrateView::HideAsReward() {
  // IsHiding must be read before Hide sets it, so that a second click or a late timer does not
  // start the explosion again.
  if (IsCoinStack(_type) && !IsHiding()) CoinExplosion->SetActive(true);
  Hide(IsNextLevelItem(_type) ? "HideItem" : IsHammer(_type) ? "HideHammer" : "Hide");
}

}  // namespace qs::whack_a_mole
