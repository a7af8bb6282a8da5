#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/charms/forward.h"
#include "api/missions/forward.h"
#include "base/time.h"

namespace qs::charms {

struct WrappedCharmBoost;

// A charm of the catalogue, with what the player has of it. The models change it and screens show it. Each fetch of the
// catalogue makes new objects, while open screens keep the old ones: compare by Id, unless "the very same charm" is
// meant.
class CharmData {
 public:
  explicit CharmData(std::shared_ptr<api::charms::ICharm> charm);

  int Id() const;
  const std::string& Name() const;
  const std::string& Type() const;  // the category
  const std::string& Rarity() const;
  const std::string& AssetId() const;
  const std::string& FragmentId() const;  // the currency of this charm's fragments

  int Level() const;  // 0 while the player does not own the charm
  bool IsOwned() const { return Level() > 0; }
  bool IsMaxLevel() const;

  // Gathered towards the next level. At the maximum level: the balance, which is traded for uses.
  int FragmentsAmount() const { return _fragmentsAmount; }
  int LevelMaxFragmentsAmount() const { return RequiredFragments(IsMaxLevel() ? Level() : Level() + 1); }
  // What a charm of the level before needs to reach this one. 0 for an unknown level.
  int RequiredFragments(int level) const;
  // For the next level or, at the maximum level, for another use.
  int FragmentsNeeded() const { return IsMaxLevel() ? _fragmentsNeededPerUsePurchase : LevelMaxFragmentsAmount(); }
  // 0 until the backend has told the price.
  int FragmentsNeededPerUsePurchase() const { return _fragmentsNeededPerUsePurchase; }
  bool CanBuyUses(std::int64_t fragments) const {
    return _fragmentsNeededPerUsePurchase > 0 && fragments >= _fragmentsNeededPerUsePurchase;
  }
  int CurrentUses() const { return _currentUses; }
  int MaxUses() const;

  // Empty if the backend describes no boost, or no way to charge.
  std::string SkillText() const;
  std::string ShortSkillText() const;
  std::string ChargingText() const;

  // 0 if any bet charges the charm.
  std::int64_t GetMinimumBetRequiredToCharge() const;
  // The games that charge it. An empty list stands for all games, nullopt for none.
  std::optional<std::vector<int>> GetEligibleGames() const;

  // How long the charm still rests. The boost of the active charm hides its cooldown.
  TimeSpan CooldownLeft(DateTime now, bool isActiveCharm) const;
  bool IsCooldownState(DateTime now, bool isActiveCharm) const { return CooldownLeft(now, isActiveCharm) > TimeSpan(); }
  // What the backend says about the boost of this level. Null if it says nothing.
  std::shared_ptr<api::charms::ICharmBoost> CurrentBoostData() const;
  // Null if the charm has none.
  const std::shared_ptr<const WrappedCharmBoost>& Boost() const { return _boost; }

  // For the models.

  // After an upgrade. Null keeps the status, and an empty list the levels. A running boost stays as it is.
  void Update(std::shared_ptr<api::charms::ICharmUserStatus> status,
              const std::vector<std::shared_ptr<api::charms::ICharmLevel>>& levels, DateTime now);
  // For a charm at its maximum level.
  void Update(std::shared_ptr<api::charms::ICharmUserStatus> status, int fragmentsAmount);
  void UpdateFragmentsAmount(int amount) { _fragmentsAmount = amount; }
  void SetFragmentsNeededPerUsePurchase(int amount) { _fragmentsNeededPerUsePurchase = amount; }
  void UpdateCharmUsage(std::shared_ptr<api::charms::ICharmUsage> usage);
  void IncreaseUsageAmount(int amount) { _currentUses += amount; }
  // Without a boost, the reward that the charge has granted tells what the charm does, or else the level's rewards do.
  void UpdateBoosterData(const std::shared_ptr<api::charms::ICharmBoost>& boost,
                         const std::shared_ptr<api::missions::IRewardsData>& rewards);
  void UpdateCooldownEndTime(std::optional<DateTime> endTime) { _cooldownEndTime = endTime; }

 private:
  std::shared_ptr<api::charms::ICharmLevel> FindLevel(int level) const;
  // That of the player or, if he does not own the charm, the first one.
  std::shared_ptr<api::charms::ICharmLevel> CharmLevel() const;
  void SetStatus(std::shared_ptr<api::charms::ICharmUserStatus> status);

  std::shared_ptr<api::charms::ICharm> _charm;
  std::shared_ptr<api::charms::ICharmUserStatus> _status;
  std::vector<std::shared_ptr<api::charms::ICharmLevel>> _levels;
  std::shared_ptr<api::charms::ICharmUsage> _usage;
  std::optional<DateTime> _cooldownEndTime;
  int _fragmentsAmount = 0;
  int _currentUses = 0;
  int _fragmentsNeededPerUsePurchase = 0;
  std::shared_ptr<const WrappedCharmBoost> _boost;
};

using CharmList = std::vector<std::shared_ptr<CharmData>>;

// Returns null if the list lacks the charm.
std::shared_ptr<CharmData> FindCharm(const CharmList& charms, int id);

}  // namespace qs::charms
