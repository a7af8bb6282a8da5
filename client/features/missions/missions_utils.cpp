/*
 * Chooses a text by the way an objective compares the bet with its threshold, and fills in the
 * threshold as a currency amount.
 */
#include "client/features/missions/missions_utils.h"

#include "api/shared/records.h"
#include "client/core/utils/currency_format_util.h"
#include "client/features/missions/eligibility_extension.h"
#include "client/gui/widgets/localizable.h"

namespace qs::missions {
namespace {

// Strict and inclusive comparisons share a text, so a bet above 100 and one of at least 100 read
// the same.
const char* NoticeFor(api::shared::RelationalOperator comparison) {
  using enum api::shared::RelationalOperator;
  switch (comparison) {
    case GreaterThanOrEqual:
    case GreaterThan:
      return "TOPBAR_WIDGET:NOTIFICATION_BET_IS_NOT_GREATER_THEN_NEEDED";
    case LessThanOrEqual:
    case LessThan:
      return "TOPBAR_WIDGET:NOTIFICATION_BET_IS_NOT_LESS_THEN_NEEDED";
    default:
      return "TOPBAR_WIDGET:NOTIFICATION_BET_IS_NOT_EQUAL_TO_NEEDED";
  }
}

}  // namespace

void MissionsUtils::SetBetElegilityLevels(const std::shared_ptr<const Objective>& objective,
                                          widgets::ILocalizable& text) {
  const auto wager = EligibilityExtension::GetWagerRequirement(objective);
  // An objective may have no wager requirement, so this is checked before the threshold is read.
  if (!wager || wager->Threshold == 0) return;
  text.Translate(NoticeFor(wager->RelationalOperator), {utils::CurrencyFormatUtil::Format(wager->Threshold, true)});
}

}  // namespace qs::missions
