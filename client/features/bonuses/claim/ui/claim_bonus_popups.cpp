/*
 * Writes a bonus's amount, and for manual bonuses its title, into the popup's texts.
 */
#include "client/features/bonuses/claim/ui/claim_bonus_popups.h"

#include "api/bonuses/records.h"
#include "client/core/utils/currency_format_util.h"

namespace qs::bonuses {

using utils::CurrencyFormatUtil;

void ClaimManualBonusPopupView::Configure(api::bonuses::IManualBonus& bonus) {
  RewardAmountText->SetText(CurrencyFormatUtil::Format(bonus.Amount, effects::CollectionItemType::Coins, false, false));
  // A key such as BONUS:SORRY shows its translation, while plain text such as "A gift" appears as
  // it is.
  TitleText->Translate(bonus.NotificationText);
}

void ClaimSocialBonusPopupView::Configure(api::bonuses::ISocialConnectBonus& bonus) {
  RewardAmountText->SetText(CurrencyFormatUtil::Format(bonus.Amount, false));
}

}  // namespace qs::bonuses
