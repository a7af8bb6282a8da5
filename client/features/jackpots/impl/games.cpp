/*
 * Picks the jackpot tiers of a game for a given bet. The version-1 game pools the tiers of its
 * templates and keeps one per position, while the version-2 game takes the tiers of a single
 * bracket. Both GetTiers methods pass each chosen tier with its multiplier to ScalableTier::Scale,
 * and each call builds a new list, so no result is kept between bets.
 */
#include "client/features/jackpots/impl/games.h"

#include <algorithm>
#include <tuple>

#include "client/features/jackpots/impl/templates.h"

namespace qs::jackpots {

std::vector<std::string> JackpotV1Game::Types() const {
  std::vector<std::string> types;
  for (const UsedTemplate& each : _templates) types.push_back(each.Template->Type());
  return types;
}

std::vector<int> JackpotV1Game::TemplateIds() const {
  std::vector<int> ids;
  for (const UsedTemplate& each : _templates) ids.push_back(each.Template->Id());
  return ids;
}

JackpotTierList JackpotV1Game::GetTiers(std::optional<std::int64_t> totalBet) const {
  struct Candidate {
    bool IsBetTooLow;
    int Position;
    std::int64_t MinWager;
    std::shared_ptr<JackpotTier> Tier;
    std::int64_t Multiplier;
  };
  std::vector<Candidate> candidates;
  for (const auto& [jackpot, multipliers] : _templates) {
    // Without a bet, no template counts as too low, so the highest minimum wager wins each
    // position.
    const bool isBetTooLow = totalBet && *totalBet < jackpot->MinWager;
    const std::int64_t multiplier = jackpot->Scalable ? multipliers.GetMultiplier(totalBet) : 1;
    for (const auto& tier : jackpot->Tiers()) {
      candidates.push_back({isBetTooLow, tier->Position(), jackpot->MinWager, tier, multiplier});
    }
  }
  // The templates that the bet qualifies for come first. Within a position, the highest minimum wager comes first.
  std::ranges::stable_sort(candidates, [](const Candidate& a, const Candidate& b) {
    // MinWager is swapped between the sides, which makes that key descending while the others
    // ascend. Take minimum wagers of 100 and 500 for one position: a bet of 300 puts the 500
    // template last and the 100 template wins, but at a bet of 600 both qualify and the 500
    // template wins.
    return std::tie(a.IsBetTooLow, a.Position, b.MinWager) < std::tie(b.IsBetTooLow, b.Position, a.MinWager);
  });

  JackpotTierList tiers;
  for (const Candidate& each : candidates) {
    // The first candidate for a position wins. A template that the bet is too low for still fills
    // a position that no other template has, and such tiers stand at the end of the list.
    const bool isTaken = std::ranges::find(tiers, each.Position, &IJackpotTier::Position) != tiers.end();
    if (!isTaken) tiers.push_back(ScalableTier::Scale(each.Tier, each.Multiplier));
  }
  return tiers;
}

JackpotTierList JackpotV1Game::GetQualifiedTiers(std::int64_t totalBet) const {
  JackpotTierList tiers = GetTiers(totalBet);
  std::erase_if(tiers, [&](const auto& each) { return each->QualifyingBet() > totalBet; });
  return tiers;
}

bool JackpotV2Game::HasTiers() const { return !_template->Brackets().empty(); }
std::vector<std::string> JackpotV2Game::Types() const { return {_template->Type()}; }
std::vector<int> JackpotV2Game::TemplateIds() const { return {_template->Id()}; }

JackpotTierList JackpotV2Game::GetTiers(std::optional<std::int64_t> totalBet) const {
  // BracketFor calls back() on the brackets, which is undefined for an empty list, so this check
  // must come first.
  if (!HasTiers()) return {};
  JackpotTierList tiers;
  for (const auto& each : BracketFor(totalBet).Tiers) {
    if (each) tiers.push_back(ScalableTier::Scale(each, _multiplier.GetMultiplier(each->Position(), totalBet)));
  }
  return tiers;
}

JackpotTierList JackpotV2Game::GetQualifiedTiers(std::int64_t totalBet) const {
  if (!HasTiers()) return {};
  JackpotTierList tiers;
  for (const auto& each : BracketFor(totalBet).Tiers) {
    if (each && each->QualifyingBet() <= totalBet) tiers.push_back(each);
  }
  return tiers;
}

const JackpotBracket& JackpotV2Game::BracketFor(std::optional<std::int64_t> totalBet) const {
  for (const JackpotBracket& each : _template->Brackets()) {
    // Both ends are inclusive. With brackets 1 to 99 and 100 to 500, a bet of 100 gets the second,
    // and so does a bet of 900 or no bet, through the fallback.
    if (totalBet && each.WagerFrom <= *totalBet && *totalBet <= each.WagerTo) return each;
  }
  return _template->Brackets().back();
}

}  // namespace qs::jackpots
