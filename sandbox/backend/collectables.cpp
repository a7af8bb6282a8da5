/*
 * Runs a season of card sets: spins earn boxes, boxes and wildcards bring points to cards, and
 * points raise levels that pay coins. Give books points on a card and turns the surplus into trade
 * points, RaiseLevels spends them, and FinishSet pays for a whole set. A finished card is
 * "Collected" until the client has celebrated its set, then "Shown", and that step decides whether
 * the set's rewards are still due. The routes work only until _end. After that, Step pays once for
 * whatever is left.
 */
#include "sandbox/backend/collectables.h"

#include <algorithm>

#include "base/text.h"
#include "client/core/assets/asset_groups.h"
#include "engine/files/local_files.h"
#include "sandbox/backend/allocated_items.h"
#include "sandbox/backend/asset_bundles.h"
#include "sandbox/backend/missions.h"
#include "sandbox/backend/rewards.h"

namespace qs::sandbox {
namespace {

constexpr int kAlbum = 1;
constexpr int kPrestigeSet = 4;
constexpr int kSpinsForBox = 5;
constexpr int kBoxesForWildcard = 3;
constexpr int kWildcardPoints = 3;
constexpr int kPointsInABox = 2;
constexpr int kPointsInALargeBox = 6;
constexpr int kReplays = 3;
constexpr const char* kOverdriveItem = "901";
// 60 days, which is 5,184,000 seconds. It applies only if the options name no other length.
constexpr long kCardSeasonSeconds = 60 * 24 * 60 * 60;

// The cards of set 2 are 201, 202...
int SetOf(int cardId) { return cardId / 100; }

// As the cards of each set name their pictures.
std::string PictureOf(const std::string& cardName, int setId) { return ToLower(cardName) + std::to_string(setId); }

// The ids of rewards are kept apart by range: a set's coins use the set's id, its trophy 1000
// more, and a level's coins at least 1010, for card 101 at level 0.
Json Coins(int id, const Json& amount) {
  return JsonObject{{"type", "coins"}, {"id", id}, {"value", amount}, {"autocollect", false}};
}

// As the client knows it from the player's currencies.
Json Trophy(int id, const std::string& set) {
  const JsonObject trophy{{"type", "collectables_5_summer-a_" + ToLower(set)}, {"value", 1}};
  return JsonObject{{"type", "currency"}, {"id", 1000 + id}, {"value", trophy}, {"autocollect", false}};
}

const FeatureOf<Collectables> kCollectables;

}  // namespace

Collectables::Collectables(Backend& backend) : Feature(backend) {
  backend.Get<AssetBundles>().Offer(assets::AssetGroups::CollectablesSeasons,
                                    _rules["season"]["name"].As<std::string>() + "/collectablesassetbundle",
                                    [this] { return PackSeasonArt(); });
  EndSeasonIn(static_cast<double>(backend.GetOptions().CardSeasonSeconds.value_or(kCardSeasonSeconds)));
  if (const auto seconds = backend.GetOptions().OverdriveSeconds) OfferOverdrive(*seconds);
  // The player starts with three boxes of the first tier, before any spin is counted.
  _boxes[1] = 3;
  // Gives every card of every set an entry now, because StatusOf, IsComplete and Give look cards
  // up with at(), which throws for a missing key.
  for (int set = 1; set <= kJackpotSet; ++set) {
    for (const int card : CardsOf(set)) _cards[card];
  }

  // Wraps each handler so that it is refused once the season is over. The time is compared at each
  // request, so a call to EndSeasonIn takes effect at once.
  const auto route = [this, &backend](const std::string& path, auto handler) {
    backend.Route(path, [this, handler](const Request& request) {
      return DateTime::UtcNow() < _end ? handler(request) : Refusal(702, "There is no active season.");
    });
  };
  route("GET /collectables/get_collectables", [this](const Request&) {
    if (_end <= DateTime::UtcNow()) return Refusal(702, "There is no season.");
    // Nothing reports spins to this class. They are turned into boxes when the client asks, so
    // this must come before Season and Status are built.
    CountSpins();
    return Success(
        JsonObject{{"season", Season()}, {"user_albums_status", JsonArray{Status()}}, {"end_of_season_timer", true}});
  });
  route("GET /collectables/boxes", [this](const Request&) {
    CountSpins();
    const JsonObject boxes{{"box_tiers", _rules["box_tiers"]}, {"unopened_collectables_boxes", UnopenedBoxes()}};
    return Success(JsonObject{{"album_id", kAlbum}, {"boxes", boxes}});
  });
  route("GET /collectables/open_box",
        [this](const Request& request) { return OpenBoxes(static_cast<int>(request.Number("tier_id")), 1, true); });
  route("GET /collectables/open_boxes", [this](const Request& request) {
    return OpenBoxes(static_cast<int>(request.Number("tier_id")), static_cast<int>(request.Number("count")), false);
  });
  route("POST /collectables/trade", [this](const Request& request) { return Trade(request); });
  route("POST /collectables/upgrade_item_level", [this](const Request& request) { return UpgradeLevels(request); });
  route("POST /collectables/update_items", [this](const Request& request) { return FinishCards(request); });
  route("POST /collectables/upgrade_set",
        [this](const Request& request) { return MoveOn(static_cast<int>(request.Number("set_id"))); });
  route("POST /collectables/replay_set",
        [this](const Request& request) { return Replay(static_cast<int>(request.Number("set_id"))); });
  route("GET /collectables/apply_wildcard", [this](const Request& request) { return ApplyWildcard(request); });
}

// A wildcard comes as a box too, but it has points of its own instead of a tier and waits in
// _wildcards until the player picks a card for it.
void Collectables::AddBox(const Json& box) {
  if (box["wildcard"] == true) return AddWildcard(box["wildcard_shard_amount"].As<int>());
  AddBoxes(box["tier_id"].As<int>(), 1);
}

// Once no card is left for it, it is worth its points in a trade.
void Collectables::AddWildcard(int points) {
  if (IsAlbumComplete()) return AddTradePoints(points);
  // The number only grows, so a used wildcard's id is not given to a later one.
  _wildcards[++_lastWildcard] = points;
}

void Collectables::EndSeasonIn(double seconds) { _end = DateTime::UtcNow() + TimeSpan::FromSeconds(seconds); }

void Collectables::Step(float) {
  if (!_hasEnded && _end <= DateTime::UtcNow()) PayLastRewards();
}

// The event's first mission is complete from the start. Its rewards are the items that make up the event.
void Collectables::OfferOverdrive(long seconds) {
  const Json event = _backend.File("data/collectables/overdrive.json");
  JsonArray rewards;
  for (const Json& item : event["items"].Items()) {
    const JsonObject time{{"original_expiration_in_seconds", seconds}, {"seconds_to_expire", seconds}};
    rewards.push_back(JsonObject{{"type", "allocated_item"}, {"value", Merged(item, time)}});
    // Each item is granted here as well as listed in the mission. This has to happen before the
    // list is moved into the objective below.
    _backend.Get<Rewards>().Grant("collectables_frenzy_objective", "overdrive-start", rewards.back());
  }
  JsonObject start = event["start"].Members();
  // The mission keeps only its first objective, now with the rewards built above.
  start["objectives"] = JsonArray{Merged(event["start"]["objectives"][0], JsonObject{{"rewards", std::move(rewards)}})};
  _backend.Get<Missions>().Add(std::move(start));
  _backend.Get<Missions>().Add(event["mission"]);
}

// Overdrive has no clock here. It lasts for as long as the player holds the item.
bool Collectables::IsInOverdrive() const { return _backend.Get<AllocatedItems>().Has(kOverdriveItem); }

Json Collectables::LevelReward(int cardId, int level) const {
  // Card 203 at level 1 gets the id 2031. The amount is worked out at each call, so the season's
  // listing and the payment both follow the overdrive of that moment.
  return Coins(cardId * 10 + level, IsInOverdrive() ? 7500 : 5000);
}

// Pays nothing and leaves finished cards as they are. The set's rewards stay due until FinishSet
// runs, unless all its cards were "Shown" already.
void Collectables::CompleteSet(int setId) {
  for (const int card : CardsOf(setId)) {
    if (!_cards[card].IsDone()) _cards[card].State = "Collected";
  }
}

void Collectables::SkipToSet(int setId) {
  // The member itself is the loop counter, so it ends at setId. The cards passed over become
  // "Shown", which means that FinishSet pays no rewards for their sets.
  for (_currentSet = 1; _currentSet < setId; ++_currentSet) {
    for (const int card : CardsOf(_currentSet)) _cards[card].State = "Shown";
  }
}

// Each set shows the same emblems.
std::string Collectables::PackSeasonArt() const {
  NamedFiles files;
  for (const Json& card : _rules["cards"].Items()) {
    const auto name = card.As<std::string>();
    // Each emblem is stored once. The views below give it a name for each set and refer to the
    // same sprite.
    files.emplace_back("Card" + name + ".png", LocalFiles().Read("sandbox/backend/data/emblems/" + name + ".png"));
    for (int set = 1; set < kJackpotSet; ++set) {
      const std::string picture = PictureOf(name, set);
      const JsonObject image{{"type", "Image"}, {"fields", JsonObject{{"Sprite", "Card" + name}}}};
      const Json view = JsonObject{{"name", picture}, {"template", "CardPicture"}, {"components", JsonArray{image}}};
      files.emplace_back(picture + ".json", view.ToString());
    }
  }
  return PackFolder("backend/data/collectables/" + _rules["season"]["name"].As<std::string>(), files);
}

// The jackpot set has a card for each letter, the others one for each name in the rules. Ids count
// from 1, so the two-digit remainder minus 1 is the index in that list: 203 is at index 2.
std::vector<int> Collectables::CardsOf(int setId) const {
  const std::size_t count =
      setId == kJackpotSet ? _rules["letters"].As<std::string>().size() : _rules["cards"].Items().size();
  std::vector<int> cards;
  for (std::size_t i = 1; i <= count; ++i) cards.push_back(setId * 100 + static_cast<int>(i));
  return cards;
}

Json Collectables::Season() const {
  JsonArray sets;
  for (int id = 1; id <= kJackpotSet; ++id) {
    const bool isJackpot = id == kJackpotSet;
    JsonArray items;
    for (const int card : CardsOf(id)) {
      const auto index = static_cast<std::size_t>(card % 100 - 1);
      const std::string name = isJackpot ? std::string(1, _rules["letters"].As<std::string>()[index])
                                         : _rules["cards"][index].As<std::string>();
      const std::string asset = isJackpot ? "letter" + std::to_string(index) : PictureOf(name, id);
      JsonArray levels;
      // A letter has a single level that needs one point, whereas the other cards take both
      // numbers from the rules of their set.
      for (int level = 0; level < (isJackpot ? 1 : RulesOf(id)["levels"].As<int>()); ++level) {
        levels.push_back(JsonObject{{"level", level},
                                    {"points", isJackpot ? Json(1) : RulesOf(id)["points"]},
                                    {"asset_id", asset},
                                    {"rewards", JsonArray{LevelReward(card, level)}}});
      }
      items.push_back(JsonObject{{"id", card},
                                 {"name", name},
                                 {"asset_name", asset},
                                 {"category", isJackpot ? "special" : "standard"},
                                 {"levels", std::move(levels)}});
    }
    JsonObject set{{"id", id},
                   {"asset_id", id},
                   {"name", isJackpot ? Json("Jackpot") : RulesOf(id)["name"]},
                   {"items", std::move(items)},
                   {"required_for_album_complete", !isJackpot},
                   {"rewards", RewardsOf(id)}};
    if (isJackpot) {
      // One letter is enough to tell, because FinishSet marks all cards of a set "Shown" together.
      const bool hasWon = _cards.at(CardsOf(id)[0]).State == "Shown";
      JsonArray winners = _rules["winners"].Items();
      // The player comes after the winners in the rules: with 12 of them, he is the 13th. He joins
      // the list only once he has won.
      const std::size_t rank = winners.size() + 1;
      if (hasWon) winners.push_back(JsonObject{{"rank", rank}, {"name", _player.Get("name")}});
      set["special_rewards"] = JsonObject{
          {"player_limit", 100},
          {"players_collected", winners.size()},
          {"player_rank", hasWon ? Json(rank) : Json()},
          {"leaderboard", std::move(winners)},
          {"limited_rewards", JsonObject{{"collected", hasWon}, {"rewards", JsonArray{Coins(id, 2'000'000)}}}},
          {"consolation_rewards", JsonObject{{"rewards", JsonArray{Coins(id, 200'000)}}}}};
    }
    sets.push_back(std::move(set));
  }
  JsonArray prices;
  for (const Json& tier : _rules["box_tiers"].Items()) {
    prices.push_back(JsonObject{{"price", tier["trade_price"]}, {"box_tier_id", tier["id"]}});
  }
  const std::int64_t end = _end.ToUnixSeconds();
  const JsonObject album{{"id", kAlbum},
                         {"name", "Animals"},
                         {"end_ts", end},
                         {"collection_end_ts", end},
                         {"trade_end_ts", end},
                         {"sets", std::move(sets)},
                         {"box_tiers", _rules["box_tiers"]},
                         {"trading", JsonObject{{"trade_prices", std::move(prices)}}}};
  return Merged(_rules["season"], JsonObject{{"end_ts", end}, {"albums", JsonArray{album}}});
}

// The prestige set brings its trophy only once.
JsonArray Collectables::RewardsOf(int setId) const {
  if (setId == kJackpotSet) return {Coins(setId, 2'000'000)};
  JsonArray rewards{Coins(setId, RulesOf(setId)["coins"])};
  // Below the prestige set the trophy is always listed. For the prestige set it goes away with the
  // first replay, since Replay raises _replays.
  if (setId < kPrestigeSet || _replays == 0) rewards.push_back(Trophy(setId, RulesOf(setId)["name"].As<std::string>()));
  return rewards;
}

Json Collectables::StatusOf(int cardId) const {
  const Card& card = _cards.at(cardId);
  return JsonObject{{"id", cardId}, {"status", card.State}, {"level", card.Level}, {"collected_points", card.Points}};
}

JsonArray Collectables::UnopenedBoxes() const {
  JsonArray boxes;
  for (const auto& [tier, count] : _boxes) boxes.push_back(JsonObject{{"tier_id", tier}, {"box_count", count}});
  return boxes;
}

Json Collectables::Status() const {
  JsonArray cards;
  for (const auto& each : _cards) cards.push_back(StatusOf(each.first));
  JsonArray wildcards;
  for (const auto& [id, points] : _wildcards) {
    // AddWildcard stores no more once the album is complete, but earlier ones can still be in the
    // map. They are hidden here and not removed, and PayLastRewards turns them into coins.
    if (IsAlbumComplete()) break;  // no card is left for them
    wildcards.push_back(JsonObject{{"box_id", id}, {"tier_id", 1}, {"shard_amount", points}});
  }
  const JsonObject replay{{"enabled", true}, {"limit", kReplays}, {"current", _replays}};
  return JsonObject{{"album_id", kAlbum},
                    {"current_set_id", _currentSet},
                    {"trading_status", JsonObject{{"duplicate_balance", _duplicates}}},
                    {"collectable_items", std::move(cards)},
                    {"unopened_collectables_boxes", UnopenedBoxes()},
                    {"unopened_wildcards", std::move(wildcards)},
                    {"sets", JsonArray{JsonObject{{"set_id", kPrestigeSet}, {"replayable", replay}}}}};
}

void Collectables::CountSpins() {
  const std::int64_t spins = _player.Deeds["spins"];
  // Only whole groups of five are counted, and the rest carries over. After 13 spins there are 2
  // boxes and _spinsCounted is 10, so the next box comes at 15 spins.
  const std::int64_t boxes = (spins - _spinsCounted) / kSpinsForBox;
  _spinsCounted += boxes * kSpinsForBox;
  // The spins are marked as counted before this return. Those made while there is nothing left to
  // win therefore bring no boxes later.
  if (HasEverything()) return;
  for (std::int64_t i = 0; i < boxes; ++i) {
    ++_boxes[1];
    // _boxesWon runs on between calls, so the 3rd, 6th and 9th box each bring a wildcard, however
    // the spins are spread over requests.
    if (++_boxesWon % kBoxesForWildcard == 0) AddWildcard(kWildcardPoints);
  }
}

ScriptedAnswer Collectables::OpenBoxes(int tierId, int count, bool isOneBox) {
  // The count is tested first, since a negative one would pass the second test and then add boxes.
  if (count < 1 || _boxes[tierId] < count) return Refusal(705, "There is no such box.");
  _boxes[tierId] -= count;
  JsonArray boxes;
  // All draws come before the answer is put together, so that its duplicate_balance includes the
  // points they left over.
  for (int i = 0; i < count; ++i) boxes.push_back(JsonObject{{"item_state_updates", JsonArray{Draw(tierId)}}});
  JsonObject answer{{"album_id", kAlbum}, {"tier_id", tierId}, {"duplicate_balance", _duplicates}};
  if (isOneBox) {
    answer["item_state_updates"] = boxes[0]["item_state_updates"];
  } else {
    answer["boxes"] = std::move(boxes);
  }
  return Success(answer);
}

// Every fourth box has a letter. Every other fourth one has a card of the first set, which becomes trade points once
// that set is complete.
Json Collectables::Draw(int tierId) {
  // Counts the boxes of all tiers together and starts at 0, so what a box holds depends on the
  // order of opening and not on chance.
  const int number = _drawn++;
  if (number % 4 == 3) {
    const auto letters = CardsOf(kJackpotSet);
    // Boxes 3, 7 and 11 give letters 0, 1 and 2, because number / 4 rises by one from one letter
    // to the next. After the last letter it starts again.
    return Give(letters[number / 4 % letters.size()], 1);
  }
  const auto cards = CardsOf(number % 4 == 1 ? 1 : _currentSet);
  return Give(cards[number % cards.size()], tierId == 1 ? kPointsInABox : kPointsInALargeBox);
}

// What the card doesn't need to be complete becomes trade points.
Json Collectables::Give(int cardId, int points) {
  Card& card = _cards.at(cardId);
  int used = 0;
  if (!card.IsDone() && SetOf(cardId) == kJackpotSet) {
    card.State = "Collected";
    // A letter needs no RaiseLevels. It is finished at once and uses up all the points it came
    // with.
    used = points;
  } else if (!card.IsDone()) {
    const Json& rules = RulesOf(SetOf(cardId));
    card.State = "Collecting";
    // What is still needed for all remaining levels, less the points already waiting. With 3
    // levels of 5 points, a card at level 1 with 2 points needs 2 * 5 - 2 = 8, so 10 points leave
    // 2 for trading.
    used = std::min(points, (rules["levels"].As<int>() - card.Level) * rules["points"].As<int>() - card.Points);
  }
  card.Points += used;
  _duplicates += points - used;
  return JsonObject{{"item_id", cardId}, {"state", card.State}, {"shard_amount", points}};
}

ScriptedAnswer Collectables::Trade(const Request& request) {
  const Json price = request.JsonBody()["trade_price"];
  for (const Json& tier : _rules["box_tiers"].Items()) {
    // The request names a price and not a tier, so the first tier with that price is the one
    // bought.
    if (tier["trade_price"] != price) continue;
    if (_duplicates < price.As<int>()) return Refusal(715, "There are too few points.");
    _duplicates -= price.As<int>();
    const std::string id = tier["id"].ToString();
    ++_boxes[tier["id"].As<int>()];
    const JsonObject box{{"type", "collectables_box"}, {"id", 1}, {"value", JsonObject{{"tier_id", tier["id"]}}}};
    return Success(JsonObject{
        {"album_id", kAlbum},
        {"user", _player.ToJson()},
        {"rewarded", JsonArray{JsonObject{{"source", "collectable_trade"}, {"linked_id", id}, {"item", box}}}},
        {"trading_status", JsonObject{{"duplicate_balance", _duplicates}, {"time_until_next_trade", 30}}}});
  }
  return Refusal(708, "Nothing has this price.");
}

ScriptedAnswer Collectables::UpgradeLevels(const Request& request) {
  JsonArray updates;
  JsonArray rewards;
  for (const std::string& each : request.List("item_ids[]")) {
    const int id = std::stoi(each);
    // Levels are raised before StatusOf below, so the update shows the card as it is after the
    // upgrade.
    for (const Json& reward : RaiseLevels(id)) {
      rewards.push_back(_backend.Get<Rewards>().Pay("collectable_item_level", each, reward));
    }
    updates.push_back(StatusOf(id));
  }
  return Success(JsonObject{
      {"album_id", kAlbum}, {"collectable_item_updates", std::move(updates)}, {"rewards", std::move(rewards)}});
}

// Returns the rewards of the new levels.
JsonArray Collectables::RaiseLevels(int id) {
  JsonArray rewards;
  Card& card = _cards.at(id);
  const Json& rules = RulesOf(SetOf(id));
  // One call can raise several levels. With 5 points a level and 3 levels, 12 points at level 0
  // pay for levels 0 and 1 and leave the card at level 2 with 2 points. The last level keeps its
  // number, and only the state changes.
  while (!card.IsDone() && card.Points >= rules["points"].As<int>()) {
    card.Points -= rules["points"].As<int>();
    rewards.push_back(LevelReward(id, card.Level));
    if (card.Level + 1 < rules["levels"].As<int>()) {
      ++card.Level;
    } else {
      card.State = "Collected";
    }
  }
  return rewards;
}

bool Collectables::IsComplete(int setId) const {
  return std::ranges::all_of(CardsOf(setId), [this](int card) { return _cards.at(card).IsDone(); });
}

// The prestige set has to be completed four times: once at first, and once after each of its three
// replays.
bool Collectables::IsAlbumComplete() const { return _replays == kReplays && IsComplete(kPrestigeSet); }

// The client names all cards of a set that it has celebrated.
ScriptedAnswer Collectables::FinishCards(const Request& request) {
  const auto ids = request.List("item_ids[]");
  // Only the first id counts, and it selects the set. FinishSet then goes through all its cards by
  // itself.
  return ids.empty() ? Refusal(713, "There is no such card.") : FinishSet(SetOf(std::stoi(ids[0])));
}

ScriptedAnswer Collectables::FinishSet(int setId) {
  if (!IsComplete(setId)) return Refusal(727, "The set is not complete.");
  JsonArray updates;
  bool isFirstTime = false;
  for (const int id : CardsOf(setId)) {
    // Marks each card and notes whether one was not marked before. A repeated request finds them
    // all "Shown" and gets the same updates, but no second payment.
    isFirstTime |= std::exchange(_cards.at(id).State, "Shown") != "Shown";
    updates.push_back(StatusOf(id));
  }
  JsonArray rewards;
  if (isFirstTime) {
    for (const Json& each : RewardsOf(setId)) {
      rewards.push_back(_backend.Get<Rewards>().Pay("collectable_set", std::to_string(setId), each));
    }
  }
  return Success(JsonObject{{"album_id", kAlbum},
                            {"set_id", setId},
                            {"collectable_item_updates", std::move(updates)},
                            {"rewards", std::move(rewards)}});
}

// From Gold, the player moves on only when he accepts the invitation to Prestige.
ScriptedAnswer Collectables::MoveOn(int setId) {
  // A repeated request doesn't move the player twice, because setId is then no longer the current
  // set. The prestige set has no successor here and is only finished.
  if (IsComplete(setId) && setId == _currentSet && setId < kPrestigeSet) ++_currentSet;
  return FinishSet(setId);
}

ScriptedAnswer Collectables::Replay(int setId) {
  if (setId != kPrestigeSet || !IsComplete(setId)) return Refusal(726, "This set cannot be replayed.");
  // Tested before _replays goes up, so it stops at kReplays.
  if (IsAlbumComplete()) return Refusal(724, "The set was replayed too often.");
  ++_replays;
  // Puts the cards back to their initial state, with no levels or points. As they are no longer
  // "Shown", FinishSet will pay for the set again.
  for (const int id : CardsOf(setId)) _cards[id] = {};
  return Success();
}

// The points that the card does not need become trade points.
ScriptedAnswer Collectables::ApplyWildcard(const Request& request) {
  // Takes the wildcard out of the map as it looks it up, so a second request with the same id is
  // refused.
  const auto wildcard = _wildcards.extract(request.Number("box_id"));
  if (wildcard.empty()) return Refusal(705, "There is no such wildcard.");
  const int id = static_cast<int>(request.Number("item_id"));
  Give(id, wildcard.mapped());
  JsonArray rewards;
  // Unlike the points from a box, these are turned into levels at once, and the Status below
  // already shows the result.
  for (const Json& reward : RaiseLevels(id)) {
    rewards.push_back(_backend.Get<Rewards>().Pay("collectable_item_level", std::to_string(id), reward));
  }
  return Success(JsonObject{{"statuses", JsonArray{Status()}}, {"rewards", std::move(rewards)}});
}

// The season can end while the player has boxes or wildcards, or looks at what his cards have earned. The coins then
// wait in the lobby.
void Collectables::PayLastRewards() {
  // Set first, so that Step does not come here again.
  _hasEnded = true;
  // The last spins can still bring boxes and wildcards, so they are counted before both are used
  // up below.
  CountSpins();
  for (auto& [tier, count] : _boxes) {
    for (; count > 0; --count) Draw(tier);
  }
  JsonArray rewards;
  const auto add = [&rewards](const JsonArray& more) { rewards.insert(rewards.end(), more.begin(), more.end()); };
  // The levels have to be raised before the sets are looked at, since the last boxes may have
  // completed the current one.
  for (const int card : CardsOf(_currentSet)) add(RaiseLevels(card));
  for (const int set : {_currentSet, kJackpotSet}) {
    // "Shown" means that FinishSet has already paid for the set.
    if (IsComplete(set) && _cards.at(CardsOf(set)[0]).State != "Shown") add(RewardsOf(set));
  }
  // Wildcards left over are paid for by number, whatever their points. The exchange also empties
  // the map.
  std::int64_t coins = kCoinsForABox * std::ssize(std::exchange(_wildcards, {}));
  // Coins are added up into a single grant, whereas other rewards, such as trophies, are paid
  // right away.
  for (const Json& each : rewards) {
    if (each["type"] == "coins") {
      coins += each["value"].As<std::int64_t>();
    } else {
      _backend.Get<Rewards>().Pay("collectable_set", "", each);
    }
  }
  if (coins > 0) _backend.Get<Rewards>().Grant("crm", "", JsonObject{{"type", "coins"}, {"value", coins}});
}

}  // namespace qs::sandbox
