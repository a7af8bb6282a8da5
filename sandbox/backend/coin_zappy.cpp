#include "sandbox/backend/allocated_items.h"
#include "sandbox/backend/bonuses.h"

namespace qs::sandbox {
namespace {

constexpr const char* kZappy = "coin_zappy";
constexpr const char* kTimeBonus = "time_bonus";
constexpr std::int64_t kJackpot = 5'000'000;

// A label in an orb stands for a coin jackpot. The client collects it as the timed bonus, whether or not that is ready.
class CoinZappy final : public Feature {
 public:
  explicit CoinZappy(Backend& backend) : Feature(backend) {
    backend.Get<Bonuses>().PayWith(kTimeBonus, [this](const Json& bonus) { return Pay(bonus); }, true);
  }

 private:
  std::optional<JsonObject> Pay(const Json& bonus) {
    auto& items = _backend.Get<AllocatedItems>();
    const bool hasZappy = items.Has(kZappy);
    if (!hasZappy && !_backend.Get<Bonuses>().IsReady(kTimeBonus)) return std::nullopt;
    items.Remove(kZappy);
    const std::int64_t coins = hasZappy ? kJackpot : bonus["amount"].As<std::int64_t>();
    _player.Add("coins", coins);
    return JsonObject{{"collected_amount", coins}};
  }
};

const FeatureOf<CoinZappy> kCoinZappy;

}  // namespace
}  // namespace qs::sandbox
