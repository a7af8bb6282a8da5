/*
 * Finds the jackpot that belongs to the top reward tier and follows the player's wins of such
 * jackpots. A jackpot counts as one if its requirements include a tier requirement. The decorator
 * methods look up the tier or game to show, and return null if there is none. Wins take another
 * path: UserWinsUpdated runs ProcessUserWins, which puts a claimable win into _lastWin, and
 * Collect clears it, collects the win through the service and then looks for the next one.
 */
#include "client/features/jackpots/impl/top_tier_jackpot_model.h"

#include <algorithm>

#include "api/init/records.h"
#include "api/jackpots/records.h"
#include "api/shared/records.h"
#include "client/core/network/data_router.h"
#include "client/features/jackpots/jackpot_game.h"
#include "client/features/jackpots/jackpot_service.h"
#include "client/features/jackpots/jackpot_template.h"
#include "client/features/jackpots/jackpot_tier.h"
#include "client/features/jackpots/jackpot_type.h"
#include "client/features/jackpots/jackpots_model.h"
#include "client/features/missions/eligibility_extension.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"

namespace qs::jackpots {
namespace {

using RequirementList = std::vector<JackpotRequirementAdapter>;

bool IsTierRequirement(const JackpotRequirementAdapter& requirement) { return requirement.Type == "zarnel_tier"; }

bool HasTierRequirement(const RequirementList& requirements) {
  return std::ranges::any_of(requirements, IsTierRequirement);
}

// False without a tier, and false for requirements of another type, so those never count towards
// MeetsAny.
bool Meets(const rewards::RewardTier* tier, const JackpotRequirementAdapter& requirement) {
  return tier && IsTierRequirement(requirement) &&
         missions::EligibilityExtension::MeetsRequirement(requirement, tier->Id);
}

bool MeetsAny(const rewards::RewardTier* tier, const RequirementList& requirements) {
  return std::ranges::any_of(requirements, [&](const JackpotRequirementAdapter& each) { return Meets(tier, each); });
}

std::shared_ptr<IJackpotTier> FirstTierOf(const std::shared_ptr<IJackpotGame>& game) {
  const JackpotTierList tiers = game ? game->GetTiers() : JackpotTierList();
  return tiers.empty() ? nullptr : tiers.front();
}

}  // namespace

TopTierJackpotModel::TopTierJackpotModel() {
  _jackpots.UserWinsUpdated += {this, &TopTierJackpotModel::ProcessUserWins};
}

bool TopTierJackpotModel::IsTopTierConfigured() const { return _tierRewards.TopTier().Value() != nullptr; }

std::shared_ptr<IJackpotTier> TopTierJackpotModel::GetTopTierJackpotDecorator() const {
  if (!IsTopTierConfigured()) return nullptr;
  for (const auto& each : _jackpots.JackpotTemplates()) {
    // The first template with a tier requirement decides, even if its game has no tier and the
    // result is null.
    if (HasTierRequirement(each->Requirements())) return FirstTierOf(_jackpots.GetJackpotGameByTemplate(each));
  }
  return nullptr;
}

std::shared_ptr<IJackpotTier> TopTierJackpotModel::GetTopTierJackpotDecorator(
    const std::shared_ptr<api::init::IGameTileConfiguration>& game) const {
  return FirstTierOf(GetTopTierJackpotGameDecorator(game));
}

std::shared_ptr<IJackpotGame> TopTierJackpotModel::GetTopTierJackpotGameDecorator(
    const std::shared_ptr<api::init::IGameTileConfiguration>& game) const {
  // Only looks up a stored game. One that has not been created yet gives null here.
  const auto jackpotGame = game ? _jackpots.TryGetGame(game->GameId) : nullptr;
  const auto tier = FirstTierOf(jackpotGame);
  // The requirements must fit both the top tier and the player's current tier. An empty list fits
  // neither, so ordinary jackpots are left out.
  const bool applies = tier && MeetsAny(_tierRewards.TopTier().Value().get(), tier->Requirements()) &&
                       MeetsAny(_tierRewards.CurrentTier().Value().get(), tier->Requirements());
  return applies ? jackpotGame : nullptr;
}

bool TopTierJackpotModel::IsTopTierJackpotWin(const std::shared_ptr<IJackpotTier>& wonTier) const {
  return wonTier && HasTierRequirement(wonTier->Requirements());
}

void TopTierJackpotModel::ProcessUserWins() {
  const JackpotWinList wins = _jackpots.UncollectedWins();  // copied, because a listener may collect a win
  for (const auto& each : wins) {
    // If several wins are claimable, each is set in turn and the last one stays.
    if (IsClaimable(*each)) _lastWin.Set(each);
  }
}

// A win must meet all tier requirements, although one is enough to show the jackpot.
bool TopTierJackpotModel::IsClaimable(const JackpotWin& win) const {
  if (win.Type != JackpotType::Single || win.IsCollected) return false;
  const auto jackpot = _jackpots.TryGetTemplate(win.TemplateId);
  // Without this check, a jackpot with no tier requirement would pass the all_of below, which is
  // true when nothing is tested.
  if (!jackpot || !HasTierRequirement(jackpot->Requirements())) return false;
  return std::ranges::all_of(jackpot->Requirements(), [&](const JackpotRequirementAdapter& each) {
    // Requirements of other types are passed over. Without a current tier, Meets is false and the
    // win is not claimable.
    return !IsTierRequirement(each) || Meets(_tierRewards.CurrentTier().Value().get(), each);
  });
}

// The pointer is taken by value, so the coroutine keeps the win alive while it is suspended.
Task<> TopTierJackpotModel::Collect(std::shared_ptr<const JackpotWin> win) {
  if (!win) throw ArgumentException("There is no jackpot win to collect");
  // Cleared before the wait, so the win is not on offer while its collection is running. If the
  // service throws, it stays cleared until ProcessUserWins runs again.
  _lastWin.Set(nullptr);
  const auto collected = co_await _service.CollectJackpot(win->Id);
  _dataRouter.Publish<api::shared::IPlayer>(collected->User);
  // Runs last, so that another win still held can take the empty place.
  ProcessUserWins();
}

}  // namespace qs::jackpots
