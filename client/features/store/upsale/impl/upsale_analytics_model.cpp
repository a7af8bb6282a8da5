/*
 * Turns moments of the upsale popup into analytics events that carry the catalog type as their
 * argument. Opening and closing send nothing more, while a purchase adds a custom argument for
 * what the awards brought.
 */
#include "client/features/store/upsale/impl/upsale_analytics_model.h"

#include "api/payments/records.h"
#include "api/shared/records.h"
#include "base/enum_name.h"
#include "client/features/store/upsale/enhanced_award_extension.h"

namespace qs::store {
namespace {

analytics::EventDetails OfCatalog(const std::string& catalogType) {
  // An empty type is sent as no argument, not as an empty text.
  return {.ArgumentType = catalogType.empty() ? std::nullopt : std::optional(catalogType)};
}

}  // namespace

void UpsaleAnalyticsModel::LogUpsaleRewards(
    const std::string& catalogType,
    const std::vector<std::shared_ptr<api::payments::IUpsaleAwardsInfo>>& upsaleAwards) {
  using Extension = EnhancedAwardExtension;
  analytics::EventDetails details = OfCatalog(catalogType);
  for (const auto& each : upsaleAwards) {
    if (!each || !each->BaseAward) continue;
    if (each->BaseAward->Type != api::shared::AwardType::RewardPack) {
      // The key is the award type, so a later award of the same type replaces an earlier one.
      // Coins or gems that brought nothing are still logged, as 0.
      details.CustomArguments["reward_" + EnumName(each->BaseAward->Type)] = Extension::GetFinalAmount(*each);
      continue;
    }
    const std::int64_t amount = each->AppliedEnhancement ? each->AppliedEnhancement->Amount : 0;
    // Unlike coins, a pack that brought nothing leaves no key.
    if (amount < 1) continue;
    const std::string pack =
        each->FinalAwards.empty() ? "" : Extension::GetRewardPackAssetId(each->FinalAwards.front());
    details.CustomArguments["reward_" + pack] = amount;
  }
  LogEvent("upsale_purchase_rewards", std::move(details));
}

void UpsaleAnalyticsModel::LogUpsaleOpened(const std::string& catalogType) {
  LogEvent("upsale_popup_opened", OfCatalog(catalogType));
}

void UpsaleAnalyticsModel::LogUpsaleClosed(const std::string& catalogType) {
  LogEvent("upsale_popup_closed", OfCatalog(catalogType));
}

}  // namespace qs::store
