/*
 * Finds the trophies among currency rewards by the text of their type and turns them into
 * TrophyData. SplitCollectablesTrophies drives the rest: it picks the awards that carry the
 * marker, has ParseTrophyAward read them through TrophyCurrency::Read, and hands on the other
 * rewards unchanged. No state is kept between calls.
 */
#include "client/features/collectables/collectables_trophies_extension.h"

#include "api/shared/records.h"
#include "base/log/log.h"
#include "base/text.h"
#include "client/features/collectables/impl/trophy_currency.h"
#include "client/features/collectables/trophy_data.h"

namespace qs::collectables {

std::optional<TrophyCurrency> TrophyCurrency::Read(const std::string& type, std::optional<std::int64_t> value) {
  constexpr std::size_t kPartCount = 4;
  // "collectables_3_summer-cup_gold" gives position 3, season summer-cup and rarity gold; the
  // first part is dropped without a check. A value of 0 is valid and means not achieved, while a
  // missing value fails.
  auto parts = Split(type, '_');
  if (!value || parts.size() != kPartCount) {
    Log::Warn(nullptr, "Invalid trophy data. Currency description: " + type);
    return std::nullopt;
  }
  return TrophyCurrency{.Position = std::move(parts[1]),
                        .Season = std::move(parts[2]),
                        .Rarity = std::move(parts[3]),
                        .IsAchieved = *value > 0};
}

bool CollectablesTrophiesExtension::IsCollectablesTrophy(const std::string& currency) {
  return currency.find("collectables") != std::string::npos;
}

bool CollectablesTrophiesExtension::IsCollectablesTrophy(api::shared::ICurrencyAward& award) {
  return IsCollectablesTrophy(award.Type);
}

std::shared_ptr<TrophyData> CollectablesTrophiesExtension::ParseTrophyAward(api::shared::ICurrencyAward& award) {
  const auto trophy = TrophyCurrency::Read(award.Type, award.Value);
  return trophy ? Make<TrophyData>(trophy->Season, trophy->Rarity, trophy->IsAchieved) : nullptr;
}

std::pair<std::vector<std::shared_ptr<TrophyData>>, std::vector<std::shared_ptr<rewards::IReward>>>
CollectablesTrophiesExtension::SplitCollectablesTrophies(const rewards::RewardSeq& rewards) {
  std::vector<std::shared_ptr<TrophyData>> trophies;
  std::vector<std::shared_ptr<rewards::IReward>> others;
  for (const auto& reward : rewards) {
    const auto currency = std::dynamic_pointer_cast<api::shared::ICurrencyReward>(reward);
    if (!currency || !currency->Value || !IsCollectablesTrophy(*currency->Value)) {
      // A marked reward that cannot be parsed lands in neither list; Read has logged it.
      others.push_back(reward);
    } else if (auto trophy = ParseTrophyAward(*currency->Value)) {
      trophies.push_back(std::move(trophy));
    }
  }
  return {std::move(trophies), std::move(others)};
}

// "Summer_Cup" becomes "summer-cup". An underscore left in the season would add a fifth part, and
// Read would reject the name.
std::string CollectablesTrophiesExtension::SeasonNameToTrophyFormat(const std::string& seasonName) {
  return ReplaceAll(ToLower(seasonName), "_", "-");
}

}  // namespace qs::collectables
