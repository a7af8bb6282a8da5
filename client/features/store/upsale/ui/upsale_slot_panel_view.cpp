/*
 * Shows the rewards on offer and later the amounts won, using the same secondary lines for both.
 * SetMainReward and AddSecondaryReward prepare the lines, AddWin adds up the winnings on each, and
 * ShowWins then moves the secondary lines to the win area and starts the counting.
 */
#include "client/features/store/upsale/ui/upsale_slot_panel_view.h"

#include <limits>

#include "client/core/localisation/localization_manager.h"
#include "client/core/utils/currency_format_util.h"
#include "client/core/utils/engine/application_facade.h"
#include "engine/motion/value_tween.h"

namespace qs::store {

void UpsaleSlotPanelRewardView::Setup(std::shared_ptr<const Sprite> icon, std::string text,
                                      std::shared_ptr<Font> font) {
  SetIcon(std::move(icon));
  RewardText->SetText(std::move(text));
  if (font) RewardText->SetFont(std::move(font));
}

void UpsaleSlotPanelRewardView::AddWin(std::int64_t amount) {
  // A win that would pass the largest 64-bit value leaves the total at that value instead of
  // wrapping round.
  if (__builtin_add_overflow(_winAmount, amount, &_winAmount)) _winAmount = std::numeric_limits<std::int64_t>::max();
  // A line with a total of 0 is hidden, and a later win shows it again.
  Owner().SetActive(_winAmount > 0);
}

void UpsaleSlotPanelRewardView::CountUp(float seconds) {
  // Replaces the text from Setup at once, without waiting for the tween's first step.
  ShowAmount(0);
  TweenValue<std::int64_t>(0, _winAmount, seconds, {this, &UpsaleSlotPanelRewardView::ShowAmount});
}

void UpsaleSlotPanelRewardView::ShowAmount(std::int64_t amount) {
  RewardText->SetText(utils::CurrencyFormatUtil::Format(amount, false));
}

void UpsaleSlotPanelView::SetMainReward(const UpSaleRewardData& look, const std::shared_ptr<const Sprite>& icon) {
  RewardIconImage->SetSprite(icon);
  if (look.FontPreset) RewardText->SetFont(look.FontPreset);
  MainWinRewardView->Setup(icon, "0", look.FontPreset);
}

void UpsaleSlotPanelView::AddSecondaryReward(const UpSaleRewardData& look) {
  // Each type has one line, so a repeated type keeps its first look.
  if (SecondaryReward(look.Type)) return;
  auto& line = RewardPanelTemplate.Create(SecondaryRewardParent.Get());
  line.Setup(look.MiniIcon, utils::ApplicationFacade::Instance().LocalizationManager->Translate(*look.LocalizedTextKey),
             look.FontPreset);
  _secondaryRewards.emplace_back(look.Type, &line);
}

UpsaleSlotPanelRewardView* UpsaleSlotPanelView::SecondaryReward(api::shared::AwardType type) const {
  for (const auto& [each, line] : _secondaryRewards) {
    if (each == type) return line.Get();
  }
  return nullptr;
}

void UpsaleSlotPanelView::ShowWins(bool areSeveral) {
  PlusImage->SetActive(areSeveral);
  MainWinRewardView->CountUp(AwardTickDuration);
  bool isFirst = true;  // the panel's own plus stands before it
  for (const auto& [type, line] : _secondaryRewards) {
    line->Owner().SetParent(SecondaryWinRewardParent.Get(), Placement::Local);
    // Hidden lines do not use up isFirst. If the first line is hidden and the next two are active,
    // the second goes without a plus of its own and the third shows one.
    if (line->Owner().IsActive() && !std::exchange(isFirst, false) && line->Plus) line->Plus->SetActive(true);
    line->CountUp(AwardTickDuration);
  }
}

}  // namespace qs::store
