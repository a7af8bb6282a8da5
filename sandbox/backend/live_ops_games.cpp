/*
 * Runs the games of live-ops events: how much currency the player has, which stage he is at and
 * which rewards he has earned. A play goes to the derived class, which checks it against the
 * current stage and files a reward with Earn. Collect later finds that reward by its id, pays it
 * and calls OnCollected, which can open the next stage. Records for the client are built anew from
 * this state and the unchanging event data. The first call of Event starts the game anew, so a
 * stage reached before it is lost.
 */
#include "sandbox/backend/live_ops_games.h"

#include <algorithm>
#include <tuple>

#include "sandbox/backend/json_tools.h"
#include "sandbox/backend/player.h"

namespace qs::sandbox {
namespace {

constexpr int kHammers = 11;
constexpr int kCompletedStages = 12;
constexpr int kFinalReward = 13;
constexpr int kHammerGenerator = 14;

constexpr int kBonusCandy = 22;
constexpr int kCandy = 23;

// Both a stage and the gift take this long. The header gives _stageEnd a first value of its own,
// which StartAnew overwrites when the event is first opened.
const TimeSpan kWait = TimeSpan::FromDays(1);

std::int64_t SecondsUntil(DateTime time) {
  return std::max<std::int64_t>(0, time.ToUnixSeconds() - DateTime::UtcNow().ToUnixSeconds());
}

}  // namespace

std::unique_ptr<LiveOpsGame> LiveOpsGame::Make(Json data, Player& player) {
  if (data["gift"].IsNull()) return std::make_unique<WhackAMole>(std::move(data), player);
  return std::make_unique<SnowyAdventure>(std::move(data), player);
}

// Members are set in the order of the header, not of this list. The two names come before _data
// and read the parameter before it is moved from; the numbers come after it and must read the
// member. Event 7 gives its rewards the ids 7001, 7002 and so on, so events do not share ids while
// each gives out fewer than 1000.
LiveOpsGame::LiveOpsGame(Json data, Player& player)
    : InternalName(data["event"]["internal_name"].As<std::string>()),
      SigningKeyName(data["signing_key"].As<std::string>()),
      _data(std::move(data)),
      _player(player),
      _lastRewardId(_data["event"]["id"].As<std::int64_t>() * 1000),
      _quantity(_data["quantity"].As<std::int64_t>()),
      _unseen(_quantity - _data["event"]["starting_inventory"][0]["quantity"].As<std::int64_t>()) {}

Json LiveOpsGame::Event() {
  const int replays = _data["replays"].As<int>();
  const bool isFirstOpen = !std::exchange(_isOpened, true);
  if (isFirstOpen) StartAnew();  // the first stage may end a day after that
  const JsonObject now{
      {"status", _isCompleted ? "completed" : "in_progress"},
      {"first_open", isFirstOpen},
      {"to_date", End.ToUnixSeconds()},
      {"server_time", DateTime::UtcNow().ToUnixSeconds()},
      {"replay",
       JsonObject{{"status", _replays < replays}, {"manual", true}, {"count", _replays}, {"limit", replays}}}};
  // State goes on last and wins over the data. The record must be built before _unseen is cleared,
  // since Currency reports it.
  const Json event = Merged(Merged(_data["event"], now), State());
  _unseen = 0;
  return event;
}

Json LiveOpsGame::Summary() const {
  const auto waiting = std::ranges::count_if(_earned, [](const auto& each) { return !each.second.IsCollected; });
  const Json& event = _data["event"];
  // The percentage is cut to a whole number: 3 of 8 rounds give 300 / 8 = 37. CountRound sets
  // _rounds back to 0 at the goal, so 100 does not appear.
  return JsonObject{
      {"id", event["id"]},
      {"internal_name", InternalName},
      {"event_instance", event["event_instance"]},
      {"status", _isCompleted ? "completed_replayable" : "in_progress"},
      {"first_open", !_isOpened},
      {"end_date", End.ToIso()},
      {"tags", JsonArray{"lobby"}},
      {"uncollected_rewards", waiting},
      {"unseen_collectibles", _unseen},
      {"balance",
       JsonObject{
           {"enabled", true}, {"name", _data["currency"]}, {"amount", _quantity}, {"max_limit", _data["max_limit"]}}},
      {"progress", JsonObject{{"enabled", true}, {"percent", 100 * _rounds / _data["rounds"].As<int>()}}}};
}

bool LiveOpsGame::IsFinished() const { return _isCompleted && _replays >= _data["replays"].As<int>(); }

bool LiveOpsGame::Replay() {
  if (!_isCompleted || IsFinished()) return false;
  // Uncollected rewards are dropped below, but _lastRewardId runs on, so an id from the former run
  // finds nothing in the new one.
  ++_replays;
  _isCompleted = false;
  _earned.clear();
  _saved.clear();
  StartAnew();
  return true;
}

Json LiveOpsGame::Collect(std::int64_t uncollectedRewardId) {
  const auto found = std::ranges::find_if(
      _earned, [&](const auto& each) { return each.second.Id == uncollectedRewardId && !each.second.IsCollected; });
  if (found == _earned.end()) return {};
  // The entry stays in the map, marked, so a second call with this id pays nothing and the stage
  // can still show the reward as collected.
  found->second.IsCollected = true;
  const Json paid = Pay(found->second.Item);
  OnCollected(found->first.second);
  return paid;
}

JsonArray LiveOpsGame::TakeUncollected() {
  JsonArray items;
  for (auto& [place, each] : _earned) {
    if (std::exchange(each.IsCollected, true)) continue;
    // The event's own currency has no use after the event, so it is marked as collected but not
    // returned.
    if (const Json& prize = PrizeOf(each.Item); prize["type"] != "collectible") items.push_back(prize);
  }
  return items;
}

// A wheel has its segments in `value`, and Earn has set `awarded_index` to the one it won. The
// result refers into `item`, which must outlive it.
const Json& LiveOpsGame::PrizeOf(const Json& item) {
  return item["type"] == "random" ? PrizeOf(item["value"][item["awarded_index"].As<int>()]) : item;
}

Json LiveOpsGame::Pay(const Json& reward) {
  const Json& item = PrizeOf(reward);
  const std::string type = item["type"].As<std::string>();
  if (type == "collectible") {
    const int quantity = std::stoi(item["quantity"].As<std::string>());
    SetQuantity(_quantity + quantity);
    return JsonObject{{"type", "liveops_collectible"},
                      {"value", JsonObject{{"event_internal_name", InternalName},
                                           {"collectible_internal_name", item["internal_name"]},
                                           {"quantity", quantity}}}};
  }
  _player.Add(type, item["value"].As<std::int64_t>());
  return JsonObject{{"type", type}, {"value", item["value"]}};
}

void LiveOpsGame::CountRound() {
  if (IsFinished()) return;
  if (++_rounds < _data["rounds"].As<int>()) return;
  _rounds = 0;
  const std::int64_t before = _quantity;
  // The limit is for rounds only. What the player has bought or won comes on top.
  const auto limit = std::max(before, _data["max_limit"].As<std::int64_t>());
  // With 45 of at most 50 and 10 for the rounds, the player gets 50, and 5 are unseen. With 60 the
  // limit rises to 60, so he wins nothing but loses nothing either.
  _quantity = std::min(before + _data["quantity_for_rounds"].As<std::int64_t>(), limit);
  _unseen += _quantity - before;
}

// Nothing counts as updated while `quantity` is 0. This keeps _unseen out of entries that do not
// hold the currency, such as the hammer generator.
Json LiveOpsGame::Currency(int id, const std::string& internalName, const std::string& displayName,
                           std::int64_t quantity) const {
  const std::string goal = "Play " + _data["rounds"].ToString() + " rounds in any game";
  return JsonObject{
      {"id", id},
      {"internal_name", internalName},
      {"display_name", displayName},
      {"quantity", quantity},
      {"max_limit", _data["max_limit"]},
      {"updated", quantity > 0 && _unseen > 0},
      {"updated_count", quantity > 0 ? _unseen : 0},
      {"objective", JsonObject{{"description", goal}, {"target_value", _data["rounds"]}, {"current_value", _rounds}}}};
}

Json LiveOpsGame::ActionReward(std::int64_t stage, const Json& reward) const {
  JsonObject item = reward["item"].Members();
  if (item["type"] == "random") {
    JsonArray segments;
    for (const Json& each : _data["wheel"].Items()) {
      // The last two digits of the stage's id are the factor: at stage 203, a wheel number of 500
      // becomes 1500 coins.
      const std::int64_t value = each.As<std::int64_t>() * (stage % 100);  // the later the stage, the more
      segments.push_back(JsonObject{{"type", "coins"}, {"value", value}, {"percent", 12.5}});
    }
    item["value"] = std::move(segments);
  }
  JsonObject earned{{"id", stage * 10 + reward["id"].As<int>()}, {"item", std::move(item)}};
  // A stored reward replaces the one from the data, because it knows which segment the wheel has
  // won.
  if (const auto found = _earned.find({stage, reward["action"].Or("")}); found != _earned.end()) {
    earned["item"] = found->second.Item;
    earned["status"] = found->second.IsCollected ? "collected" : "uncollected";
    if (!found->second.IsCollected) earned["uncollected_reward_id"] = found->second.Id;
  }
  return JsonObject{{"action", reward["action"]}, {"cost", reward["cost"]}, {"rewards", JsonArray{std::move(earned)}}};
}

Json LiveOpsGame::Earn(std::int64_t stage, const Json& reward) {
  const std::string action = reward["action"].As<std::string>();
  // ActionReward prefers a stored reward, so without this a stage that is played again would get
  // its old item back.
  _earned.erase({stage, action});
  Json item = ActionReward(stage, reward)["rewards"][0]["item"];
  ++_lastRewardId;
  if (item["type"] == "random") {
    // The id picks the segment, so successive ids go round the wheel: of 8 segments, id 7003 wins
    // index 3 and 7004 index 4. The wheel needs at least one segment.
    item = Merged(item, JsonObject{{"awarded_index", _lastRewardId % std::ssize(item["value"].Items())}});
  }
  _earned[{stage, action}] = {.Id = _lastRewardId, .Item = std::move(item)};
  return JsonArray{ActionReward(stage, reward)["rewards"][0]};
}

void LiveOpsGame::ForgetRewards(std::int64_t stage) {
  std::erase_if(_earned, [&](const auto& each) { return each.first.first == stage; });
}

JsonObject WhackAMole::State() const {
  JsonArray stages;
  for (const Json& each : _data["stages"].Items()) {
    const auto id = each["id"].As<std::int64_t>();
    JsonArray rewards;
    for (const Json& reward : _data["rewards"].Items()) rewards.push_back(ActionReward(id, reward));
    if (HasEarned(id, _data["final_reward"])) rewards.push_back(ActionReward(id, _data["final_reward"]));
    const auto saved = _saved.find(id);
    stages.push_back(Merged(JsonObject{{"type", "minigame"},
                                       {"status", "in_progress"},
                                       {"custom_params", _data["moles"]},
                                       {"action_rewards", std::move(rewards)},
                                       {"saved_data", saved != _saved.end() ? Json(saved->second) : Json()}},
                            each));
  }
  stages.push_back(
      JsonObject{{"id", 110},
                 {"type", "collectibles"},
                 {"collectibles", JsonArray{Currency(kHammerGenerator, "hammer_generator", "Hammer generator", 0)}}});
  const auto count = static_cast<std::int64_t>(_stage);
  return {{"collections", std::move(stages)},
          {"collectibles",
           JsonArray{Currency(kHammers, "hammers", "Hammer", Quantity()),
                     JsonObject{{"id", kCompletedStages}, {"display_name", "Stages saved"}, {"quantity", count}},
                     JsonObject{{"id", kFinalReward}, {"internal_name", "final_reward"}, {"display_name", "Prize"}}}}};
}

Json WhackAMole::Play(std::int64_t stage, const std::string& action, const std::string& data) {
  // The steps below depend on their order. Save must come before LoseStage, which keeps the saved
  // data for buying back. The reward is filed under `stage`, the one played, even if _stage has
  // moved.
  if (Quantity() == 0 || stage != StageId(_stage)) return {};
  SetQuantity(Quantity() - 1);
  Save(stage, data);
  if (action == "Minus_stage") LoseStage();
  if (action == "Complete_stage") ++_stage;
  for (const Json& each : _data["rewards"].Items()) {
    if (each["action"] == action) return Earn(stage, each);
  }
  // Not null, because the hit has cost a hammer and counts even without a reward.
  return JsonArray();
}

void WhackAMole::LoseStage() {
  // The copy must be made before anything is erased. From index 2, the data of 2 and 1 goes and
  // _stage becomes 1. At index 0 the player stays there and loses that stage's data.
  _lost = Progress{_stage, _saved};
  _saved.erase(StageId(_stage));
  if (_stage > 0) _saved.erase(StageId(--_stage));
}

// After the last stage, the client asks for the final reward.
bool WhackAMole::Trade(std::int64_t collectible, std::int64_t) {
  // StageId gives 0 past the last stage, so any other id means that stages are left. The prize is
  // then filed under the first stage, where State lists it.
  if (collectible != kFinalReward || _isCompleted || StageId(_stage) != 0) return false;
  _isCompleted = true;
  _saved.clear();
  Earn(StageId(0), _data["final_reward"]);
  return true;
}

// The player can have left before the client asked for the final reward.
JsonArray WhackAMole::TakeUncollected() {
  std::ignore = Trade(kFinalReward, 1);
  return LiveOpsGame::TakeUncollected();
}

// The keys to the next stage that the player has found in this one.
std::int64_t WhackAMole::KeysIn(const std::map<std::int64_t, std::string>& saved) const {
  const auto stage = saved.find(StageId(_stage));
  if (stage == saved.end()) return 0;
  return std::ranges::count_if(Json::Parse(stage->second)["saved_data"].Items(), [](const Json& mole) {
    return mole["IsActive"] == false && mole["Reward"].Or("").starts_with("Next_lvl");
  });
}

// The player can have played on, and keeps what is further.
bool WhackAMole::CanUse(const std::string& collectible) const {
  if (collectible != "mole_stop") return LiveOpsGame::CanUse(collectible);
  // The stages are compared first and the keys matter only if they are equal, so KeysIn can look
  // up both under _stage. Whoever lost stage 2 with 1 key can buy it back while at stage 1, or at
  // stage 2 with at most 1 key, but not with 2.
  return !IsOver() && _lost && std::pair(_lost->Stage, KeysIn(_lost->Saved)) >= std::pair(_stage, KeysIn(_saved));
}

void WhackAMole::Add(const std::string& collectible, std::int64_t quantity) {
  if (collectible != "mole_stop") return LiveOpsGame::Add(collectible, quantity);
  // This also makes sure that _lost has a value before it is read.
  if (!CanUse(collectible)) return;
  _stage = _lost->Stage;
  _saved = std::move(_lost->Saved);
  _lost.reset();
}

JsonObject SnowyAdventure::State() const {
  const JsonArray& all = _data["stages"].Items();
  // After the last stage, _stage equals the number of stages. With 3 of them, the candy is then
  // shown at index 2. The data needs at least one stage.
  const std::size_t current = std::min(_stage, all.size() - 1);
  JsonArray stages;
  for (std::size_t index = 0; index < all.size(); ++index) {
    const auto id = all[index]["id"].As<std::int64_t>();
    JsonArray rewards;
    for (const Json& each : _data["rewards"].Items()) rewards.push_back(ActionReward(id, each));
    const std::int64_t left = SecondsUntil(_stageEnd);
    const char* status = index < _stage   ? "completed"
                         : index > _stage ? "locked"
                         : left > 0       ? "in_progress"
                                          : "failed_resettable";
    stages.push_back(Merged(
        JsonObject{{"type", "minigame"},
                   {"status", status},
                   {"collectibles", JsonArray{Currency(kCandy, "candy", "Candy", index == current ? Quantity() : 0)}},
                   {"action_rewards", std::move(rewards)},
                   {"reset_timer", JsonObject{{"enabled", true},
                                              {"time", static_cast<std::int64_t>(kWait.TotalSeconds())},
                                              {"time_remaining", index == _stage ? left : 0}}}},
        all[index]));
  }
  return {{"collections", std::move(stages)},
          {"collectibles", JsonArray{JsonObject{{"id", kFedCandy}, {"internal_name", "fake_candy"}, {"quantity", _fed}},
                                     JsonObject{{"id", kBonusCandy}, {"internal_name", "bonus_candy"}}}},
          {"item_generators", JsonArray{Gift()}}};
}

Json SnowyAdventure::NextMilestone() const {
  if (_isCompleted || SecondsUntil(_stageEnd) == 0) return {};
  // Takes the first reward not yet earned, in the order of the data. Once all are earned, the
  // result is null until the wheel is collected and _stage moves on.
  for (const Json& each : _data["rewards"].Items()) {
    if (!HasEarned(StageId(), each)) return each;
  }
  return {};
}

Json SnowyAdventure::Play(std::int64_t stage, const std::string& action, const std::string&) {
  const Json next = NextMilestone();
  // The milestone must be filled exactly. Trade never lets _fed pass its cost.
  if (next.IsNull() || stage != StageId() || next["action"] != action || next["cost"] != _fed) return {};
  _fed = 0;
  return Earn(stage, next);
}

bool SnowyAdventure::Trade(std::int64_t collectible, std::int64_t quantity) {
  // Without a milestone the cost is 0 and the check below refuses. With a cost of 50, 30 fed and
  // 15 candy left, the player can feed min(20, 15) = 15.
  const std::int64_t missing = NextMilestone()["cost"].Or<std::int64_t>(0) - _fed;
  if (collectible != kFedCandy || quantity <= 0 || quantity > std::min(missing, Quantity())) return false;
  SetQuantity(Quantity() - quantity);
  _fed += quantity;
  return true;
}

bool SnowyAdventure::Sell(std::int64_t collectible, std::int64_t quantity) {
  if (collectible != kFedCandy || quantity <= 0 || quantity > _fed) return false;
  _fed -= quantity;
  SetQuantity(Quantity() + quantity);
  return true;
}

bool SnowyAdventure::ResetStage(std::int64_t stage) {
  if (_isCompleted || stage != StageId()) return false;
  ForgetRewards(stage);
  // Fed candy is gone unless the player took it back with Sell before. The forgotten milestones
  // can be earned again.
  _fed = 0;
  _stageEnd = DateTime::UtcNow() + kWait;
  return true;
}

void SnowyAdventure::OnCollected(const std::string& action) {
  if (action != "Wheel") return;
  // Collecting the wheel opens the next stage; earning it is not enough. With 3 stages, the third
  // wheel makes _stage 3 and completes the event.
  _isCompleted = ++_stage == _data["stages"].Items().size();
  _stageEnd = DateTime::UtcNow() + kWait;
}

void SnowyAdventure::Complete() {
  // Collecting a wheel moves _stage on, so the loop runs on through the later stages. It takes no
  // candy, and does nothing once the stage's time is over.
  for (Json next = NextMilestone(); !next.IsNull(); next = NextMilestone()) {
    Collect(Earn(StageId(), next)[0]["uncollected_reward_id"].As<std::int64_t>());
  }
}

void SnowyAdventure::StartAnew() {
  _stage = 0;
  _fed = 0;
  _stageEnd = DateTime::UtcNow() + kWait;
}

Json SnowyAdventure::CollectGift() {
  if (SecondsUntil(_nextGift) > 0) return {};
  // Must be set before Gift() is called below, so that the answer shows the new wait.
  _nextGift = DateTime::UtcNow() + kWait;
  const Json& gift = _data["gift"];
  SetQuantity(Quantity() + gift.As<std::int64_t>());
  const JsonObject bonus{{"id", kBonusCandy}, {"internal_name", "bonus_candy"}, {"updated_count", gift}};
  return JsonObject{{"item_generator", Gift()}, {"collectibles", JsonArray{bonus}}};
}

Json SnowyAdventure::Gift() const {
  const std::int64_t left = SecondsUntil(_nextGift);
  return JsonObject{{"item_id", kBonusCandy},
                    {"status", left > 0 ? "in_progress" : "ready_to_collect"},
                    {"timer", JsonObject{{"quantity", _data["gift"]},
                                         {"time", static_cast<std::int64_t>(kWait.TotalSeconds())},
                                         {"time_remaining", left}}}};
}

}  // namespace qs::sandbox
