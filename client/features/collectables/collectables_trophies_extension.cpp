#include "client/features/collectables/collectables_trophies_extension.h"

#include "api/shared/records.h"
#include "base/log/log.h"
#include "base/text.h"
#include "client/features/collectables/trophy_data.h"

namespace qs::collectables {
namespace {

constexpr std::size_t kSeasonPart = 2;
constexpr std::size_t kRarityPart = 3;
constexpr std::size_t kPartCount = 4;

}  // namespace

bool CollectablesTrophiesExtension::IsCollectablesTrophy(api::shared::ICurrencyAward& award) {
  return award.Type.find("collectables") != std::string::npos;
}

std::shared_ptr<TrophyData> CollectablesTrophiesExtension::ParseTrophyAward(api::shared::ICurrencyAward& award) {
  const auto parts = Split(award.Type, '_');
  if (!award.Value || parts.size() != kPartCount) {
    Log::Warn(nullptr, "Invalid trophy data. Currency description: " + award.Type);
    return nullptr;
  }
  return Make<TrophyData>(parts[kSeasonPart], parts[kRarityPart], *award.Value > 0);
}

}  // namespace qs::collectables
