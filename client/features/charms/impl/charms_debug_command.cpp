/*
 * Adds debug commands that open the charms screens or feed them invented data. The reveal commands
 * build random fragments and a fixed set of summaries and hand them to the reveal view directly.
 * The boost commands instead publish a push on the data router, so the rewards take the route of
 * the router's subscribers. Everything is built locally from DebugCharm, through the same API
 * records that CharmData wraps.
 */
#include <algorithm>
#include <array>
#include <memory>
#include <string>

#include "api/charms/records.h"
#include "base/random_number_generator.h"
#include "client/core/debug/debug_command.h"
#include "client/core/network/data_router.h"
#include "client/features/charms/load_and_open_charms_command.h"
#include "client/features/charms/models/charm_data.h"
#include "client/features/charms/models/charms_upgrade_result.h"
#include "client/features/charms/parts/show_charms_view_commands.h"
#include "client/features/charms/trade/shards_trade_model.h"
#include "client/features/rewards/reward.h"
#include "engine/waits.h"

namespace qs::charms {
namespace {

using api::charms::CharmBoostType;
using api::charms::CharmSpinBoostPush;
using rewards::RewardType;

constexpr const char* kSourceLocation = "DebugCommand";
// Compared with a draw between 0 and 1, so about four in ten fragments count as new charms.
constexpr float kNewCharmProbability = 0.4f;
constexpr std::array kRarities{"common", "uncommon", "rare", "epic", "legendary"};
constexpr std::array kTypes{"coins", "stellar", "jackpot", "zarnel", "orbs"};
constexpr std::array kAssetIds{"stellar_common_charm_9", "coins_epic_charm_23", "jackpot_uncommon_charm_16",
                               "jackpot_uncommon_charm_15"};
constexpr std::array kBoostRewardTypes{RewardType::Coins, RewardType::Zarnel, RewardType::Gems};

// In [min, max).
int Random(int min, int max) { return RandomNumberGenerator::RandomNumber(min, max); }

template <class T, std::size_t kSize>
T OneOf(const std::array<T, kSize>& values) {
  // The excluded upper bound keeps the index valid: five values give 0 to 4. An empty array would
  // have no valid index.
  return values[Random(0, kSize)];
}

// A charm that no backend knows.
struct DebugCharm {
  std::string Name;
  std::string Type = "coins";
  int Level = 1;
  int FragmentsAmount = 0;
  int LevelMaxFragmentsAmount = 10;
  int CurrentUses = 0;
  int MaxUses = 0;
  bool IsMaxLevel = false;
};

// Rarity and asset are drawn at random and independently of the type, so the picture needn't match
// the category, and two calls with equal input can differ.
std::shared_ptr<CharmData> Build(const DebugCharm& charm) {
  api::charms::Charm record;
  record.DisplayName = charm.Name;
  record.Category = charm.Type;
  record.Rarity = OneOf(kRarities);
  record.AssetId = OneOf(kAssetIds);
  api::charms::CharmUsage usage;
  usage.CurrentAmount = charm.CurrentUses;
  usage.MaxAmount = charm.MaxUses;
  api::charms::CharmUserStatus status;
  status.CurrentLevel = charm.Level;
  status.CurrentAmount = charm.FragmentsAmount;
  status.Usage = std::make_shared<api::charms::CharmUsage>(usage);
  record.UserStatus = std::make_shared<api::charms::CharmUserStatus>(status);
  // Writes the current level and, unless the charm is at its maximum, the next one: level 5 gives
  // records 5 and 6, or just 5 at the maximum. Both ask for the same number of fragments.
  for (int i = charm.Level; i <= charm.Level + (charm.IsMaxLevel ? 0 : 1); ++i) {
    api::charms::CharmLevel level;
    level.Level = i;
    level.RequiredAmount = charm.LevelMaxFragmentsAmount;
    record.Levels.push_back(std::make_shared<api::charms::CharmLevel>(level));
  }
  return std::make_shared<CharmData>(std::make_shared<api::charms::Charm>(record));
}

std::shared_ptr<FragmentData> RandomFragment() {
  const std::string type = OneOf(kTypes);
  // The upper bounds are excluded: levels run from 0 to 4 and fragments from 0 to 49. The required
  // amount starts at 1, so it is never zero, but the fragments held can exceed it.
  auto charm = Build({.Name = type,
                      .Type = type,
                      .Level = Random(0, 5),
                      .FragmentsAmount = Random(0, 50),
                      .LevelMaxFragmentsAmount = Random(1, 50),
                      .CurrentUses = 10,
                      .MaxUses = 20});
  // The float literals matter: whole numbers would pick the integer form, which can't give a
  // fraction to compare.
  const bool isNew = RandomNumberGenerator::RandomNumber(0.0f, 1.0f) < kNewCharmProbability;
  return std::make_shared<FragmentData>(
      FragmentData{.CharmData = std::move(charm), .FragmentsAmount = 5, .IsNewCharm = isNew});
}

// Starts from a charm whose level hasn't changed; callers then overwrite the old values that their
// case needs. The old maximum is 10 in every case, even where the current one is 20.
SummaryFragmentData Summary(const DebugCharm& charm) {
  SummaryFragmentData summary;
  summary.CharmData = Build(charm);
  summary.CharmPreUpdateLevel = charm.Level;
  summary.OldMaxFragmentAmount = 10;
  return summary;
}

// One charm for each way in which the summary shows it.
SummaryFragmentList Summaries() {
  // Fragments grow from 1 to 8 of 10 within level 1, so there is progress but no new level.
  auto progress = Summary({.Name = "progress charm", .FragmentsAmount = 8, .CurrentUses = 1, .MaxUses = 7});
  progress.OldFragmentsAmount = 1;

  // The level goes from 0 to the default 1, which stands for a charm just obtained.
  auto unlock = Summary({.Name = "unlock charm"});
  unlock.HasNextLevel = true;
  unlock.CharmPreUpdateLevel = 0;

  // The level goes from 1 to 5 and brings 10 new uses, while the fragment count is 5 both before
  // and after.
  auto levelUp = Summary({.Name = "new uses charm",
                          .Level = 5,
                          .FragmentsAmount = 5,
                          .LevelMaxFragmentsAmount = 20,
                          .CurrentUses = 5,
                          .MaxUses = 20});
  levelUp.CharmPreUpdateLevel = 1;
  levelUp.NewUsesAmount = 10;
  levelUp.OldFragmentsAmount = 5;

  // Uses are full at 25 of 25 and there is no next level record, yet fragments still rise from 5
  // to 7.
  auto maxLevel = Summary({.Name = "max uses charm",
                           .Level = 5,
                           .FragmentsAmount = 7,
                           .LevelMaxFragmentsAmount = 20,
                           .CurrentUses = 25,
                           .MaxUses = 25,
                           .IsMaxLevel = true});
  maxLevel.OldFragmentsAmount = 5;

  SummaryFragmentList list;
  // The braces copy the four summaries, and each is copied again into its own shared object, so
  // the list doesn't depend on these locals.
  for (const auto& each : {progress, unlock, levelUp, maxLevel}) {
    list.push_back(std::make_shared<SummaryFragmentData>(each));
  }
  return list;
}

std::shared_ptr<api::charms::MultiplierReward> RandomMultiplierReward(RewardType type) {
  api::charms::MultiplierReward reward;
  reward.Type = type;
  // The 64-bit factor makes the whole product 64-bit. The largest draw, 9,999,999, gives
  // 9,999,999,000, which a 32-bit integer can't hold.
  reward.TotalValue = std::int64_t{1000} * Random(1, 10'000'000);
  reward.Autocollect = true;
  return std::make_shared<api::charms::MultiplierReward>(reward);
}

// Shows the charms screens and the rewards of boosts with made-up data.
class CharmsDebugCommand final : public debug::DebugCommand {
 public:
  // The notes have to fit the handler: those that take a number name one parameter, the others
  // name none.
  void Describe(debug::CommandList& commands) override {
    using Self = CharmsDebugCommand;
    const debug::CommandNotes notes{.Group = debug::groups::kCharms};
    const debug::CommandNotes charms{.Group = debug::groups::kCharms, .Parameters = {{"charmsAmount"}}};
    const debug::CommandNotes rewards{.Group = debug::groups::kCharms, .Parameters = {{"amount"}}};
    commands.Add("ShowCharmsHub", this, &Self::ShowCharmsHub, notes);
    commands.Add("ShowSummary", this, &Self::ShowSummary, notes);
    commands.Add("ShowFragmentRevealSequenceNormal", this, &Self::ShowFragmentRevealSequenceNormal, charms);
    commands.Add("ShowFragmentRevealSequenceSpecial", this, &Self::ShowFragmentRevealSequenceSpecial, charms);
    commands.Add("ShowBoostRewardMultiplier", this, &Self::ShowBoostRewardMultiplier, rewards);
    commands.Add("ShowBoostRewardMultiplierJackpot", this, &Self::ShowBoostRewardMultiplierJackpot, notes);
    commands.Add("ShowBoostRewardAdditional", this, &Self::ShowBoostRewardAdditional, rewards);
  }

 private:
  void ShowCharmsHub() { _openCharms.Execute(kSourceLocation, CharmsDestinationView::HUB); }
  void ShowSummary() { _openCharms.Execute(kSourceLocation, CharmsDestinationView::FRAGMENT_REVEAL); }
  void ShowFragmentRevealSequenceNormal(std::int32_t charmsAmount) {
    ShowSummon(charmsAmount, CharmsShardType::Normal);
  }
  void ShowFragmentRevealSequenceSpecial(std::int32_t charmsAmount) {
    ShowSummon(charmsAmount, CharmsShardType::Special);
  }

  // Both reveal commands end here and differ just in the shard type. The summaries are the same
  // four cases however many fragments are revealed, so the two lists don't describe the same
  // charms.
  void ShowSummon(int charmsAmount, CharmsShardType type) {
    FragmentList fragments;
    // Zero or a negative number still reveals one fragment, and 50 reveals ten.
    for (int i = std::clamp(charmsAmount, 1, 10); i > 0; --i) fragments.push_back(RandomFragment());
    const auto& offers = _shards.TradeActions();
    _showReveal.Execute({.FragmentsData = std::move(fragments),
                         .SummaryFragmentsData = Summaries(),
                         .TradeActionId = offers.empty() ? 1 : offers.front().Id},
                        type, kSourceLocation);
  }

  void ShowBoostRewardMultiplier(std::int32_t amount) {
    CharmSpinBoostPush push;
    // The amount isn't limited here. Zero or less skips the loop, and the push goes out with an
    // empty list.
    for (int i = 0; i < amount; ++i) push.MultiplierRewards.push_back(RandomMultiplierReward(OneOf(kBoostRewardTypes)));
    Publish(std::move(push));
  }

  void ShowBoostRewardMultiplierJackpot() {
    CharmSpinBoostPush push;
    // Sets the boost type and multiplier explicitly, unlike the other boost commands, which keep
    // the defaults of the push.
    push.BoostType = CharmBoostType::JackpotMultiplier;
    push.Multiplier = 1.25f;
    push.MultiplierRewards.push_back(RandomMultiplierReward(RewardType::Coins));
    Publish(std::move(push));
  }

  void ShowBoostRewardAdditional(std::int32_t amount) {
    CharmSpinBoostPush push;
    for (int i = 0; i < amount; ++i) {
      // Each reward gets its own random type and an amount from 100 to 99,999.
      push.AdditionalRewards.push_back(
          std::make_shared<rewards::Reward>(0, OneOf(kBoostRewardTypes), true, Random(100, 100'000)));
    }
    // Nobody waits for this task. The router is passed as a shared pointer and the push by value,
    // so the task owns all it uses after the delay.
    Spawn(PublishLater(_router, std::move(push)));
  }

  // The console may be closed by then.
  static Task<> PublishLater(std::shared_ptr<network::IDataRouterService> router, CharmSpinBoostPush push) {
    co_await RealDelay(TimeSpan::FromSeconds(1));
    router->Publish<api::charms::ICharmSpinBoostPush>(std::make_shared<CharmSpinBoostPush>(std::move(push)));
  }
  void Publish(CharmSpinBoostPush push) {
    // Published under the interface type, which is what the router is given as the key for this
    // message, though the object is the concrete push.
    _router->Publish<api::charms::ICharmSpinBoostPush>(std::make_shared<CharmSpinBoostPush>(std::move(push)));
  }

  ILoadAndOpenCharmsCommand& _openCharms = Inject<ILoadAndOpenCharmsCommand>();
  ShowFragmentsRevealViewCommand& _showReveal = Inject<ShowFragmentsRevealViewCommand>();
  ShardsTradeModel& _shards = Inject<ShardsTradeModel>();
  // Shared ownership, unlike the references above, because PublishLater needs a copy that can
  // outlive this command object.
  const std::shared_ptr<network::IDataRouterService> _router = InjectShared<network::IDataRouterService>();
};

const debug::DebugCommandClass<CharmsDebugCommand> kCharmsCommands;

}  // namespace
}  // namespace qs::charms
