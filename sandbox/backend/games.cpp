/*
 * Builds the fixed list of slot games and the crash game, and answers /init, /game_updates and
 * /games with them. A game's number decides its words, whether it is native, its provider, display
 * mode, colour and group. TileOf turns a game into a lobby tile, CatalogueEntryOf reshapes that
 * tile for the catalogue, and GameCategories wraps either kind in the two categories. The lists of
 * games and groups are function-local statics, built at first use and not changed afterwards, so
 * pointers to their elements stay valid while the program runs.
 */
#include "sandbox/backend/games.h"

#include <algorithm>
#include <cmath>

#include "base/text.h"
#include "sandbox/backend/feature.h"
#include "sandbox/backend/tutorials.h"

namespace qs::sandbox {
namespace {

// Each of the first words is paired with six of the second.
constexpr const char* kFirstWords[] = {"Comet",   "Velvet", "Tin",  "Marzipan", "Drowsy",
                                       "Lantern", "Pebble", "Plum", "Saffron",  "Clockwork"};
// The two lists have 10 and 11 words, which share no factor, so a pair would repeat only after 110
// games. Equal names would also give equal internal names, and those name the sprite sheets.
constexpr const char* kSecondWords[] = {"Harbour", "Badgers", "Orchard", "Parade", "Lagoon", "Herons",
                                        "Attic",   "Voyage",  "Meadow",  "Bazaar", "Teapots"};
constexpr int kGameCount = 60;
// The crash game takes the number after the last slot game, 61, so its set id is 161. Raising the
// count moves both.
constexpr int kCrashGame = kGameCount + 1;
// Of each eight games, counted from 0.
constexpr bool kAreNative[] = {true, false, true, false, false, true, true, false};

// What sets some games apart: members that replace those of a plain game's tile. The games with the jackpot of
// template 2 are listed in answers/jackpots.json.
const struct {
  std::vector<int> Games;
  const char* Members;
} kGameTraits[] = {
    {{1}, R"({"jackpots_template_ids": [1]})"},
    {{22}, R"({"jackpots_template_ids": [3]})"},
    {{3}, R"({"meta": {"type": "pet", "key": "pet-{id}"}})"},
    {{9}, R"({"meta": {"type": "garden", "key": "garden-{id}"}})"},
    {{18}, R"({"meta": {"type": "garden", "key": "unplanted-{id}"}})"},  // the meta service has no such counter
    {{5, 6, 7, 8}, R"({"link_type": "Quellstar"})"},
    {{20, 21}, R"({"link_type": "Drellick"})"},
    {{11, 12}, R"({"footer": "New"})"},
    {{10}, R"({"zarnel_required": 500})"},
    {{25}, R"({"zarnel_required": 5000})"},
    {{15, 45}, R"({"status": "locked", "footer": "Locked"})"},
    {{13, 60}, R"({"status": "coming_soon", "substatus": "coming_soon", "footer": "ComingSoon"})"},
    {{59}, R"({"substatus": "hidden"})"},
    {{38}, R"({"theme": "PlumLagoon"})"},  // has a logo, since a charm works only there
};

// The same games. The client shows the second group only to a player whom the first-time experience leads.
constexpr const char* kFavourites = "favourites_group";
constexpr const char* kForNewPlayers = "great_to_start_group";

Json TileOf(const Game& game) {
  Json tile = JsonObject{{"config_type", "game"},
                         {"id", game.SetGameId()},
                         {"game_id", game.Id},
                         {"internal_name", game.InternalName()},
                         {"spritesheet_name", game.InternalName()},
                         {"display_name", game.Name},
                         {"provider", JsonObject{{"name", game.Provider()}}},
                         {"display_mode", game.IsPortrait() ? "portrait" : "landscape"},
                         {"coin_denominations", Json::Parse("[[100, 200, 500, 1000]]")},
                         {"status", "enabled"},
                         {"link_type", "None"},
                         {"show_in_lobby", true}};
  // Group() may be null, and the tile then gets no subcategory_id at all. Game 6 gets 2, game 9
  // none.
  if (game.Group()) tile = Merged(tile, JsonObject{{"subcategory_id", game.Group()->Id}});
  // Rows are applied from top to bottom, after the group, so a row wins over the plain members and
  // a later row over an earlier one. Game 15 starts as enabled and ends as locked.
  for (const auto& each : kGameTraits) {
    if (std::ranges::count(each.Games, game.Id) > 0) tile = Merged(tile, Json::Parse(each.Members));
  }
  return tile;
}

// The catalogue says the same as the tile, in another shape.
Json CatalogueEntryOf(const Game& game) {
  const Json tile = TileOf(game);
  // Copies the named members that the tile has and leaves out the others, so a plain game's entry
  // has no null meta, substatus or footer.
  const auto membersOfTile = [&](JsonObject members, std::initializer_list<const char*> names) {
    for (const char* name : names) {
      if (!tile[name].IsNull()) members[name] = tile[name];
    }
    return members;
  };
  JsonArray jackpots;
  // Game 1 gives [{"id": 1}], and a tile without templates gives an empty list.
  for (const Json& id : tile["jackpots_template_ids"].Items()) jackpots.push_back(JsonObject{{"id", id}});
  const JsonObject data{
      {"provider_data", membersOfTile({{"public_name", game.Name}, {"provider", game.Provider()}},
                                      {"game_id", "internal_name", "spritesheet_name", "display_mode", "meta"})},
      {"game_set_data", membersOfTile({{"set_game_id", game.SetGameId()}},
                                      {"subcategory_id", "status", "substatus", "footer", "link_type"})},
      {"jackpot_templates", jackpots}};
  return JsonObject{{"config_type", "game"}, {"game_data", data}};
}

// The slot games' category, with the games under the given member name. The lobby shows no tiles of the other one.
JsonObject GameCategories(const char* member, JsonArray entries, Json (*entryOf)(const Game&)) {
  // The entries come by value, and the games are added behind those that the caller passed in. The
  // lobby's offers tile is therefore the first.
  for (const Game& each : AllGames()) entries.push_back(entryOf(each));
  JsonArray groups;
  for (const GameGroup& each : AllGameGroups()) {
    groups.push_back(JsonObject{{"subcategory_id", each.Id}, {"display_name", each.Name}, {"asset_id", each.AssetId}});
  }
  const JsonObject slots{{"name", "default"}, {"subcategories_data", groups}, {member, entries}};
  // The crash game goes through the same entryOf, but belongs to no group, so its category has no
  // subcategories_data.
  const JsonObject others{{"name", "crash"}, {member, JsonArray{entryOf(CrashGame())}}};
  return JsonObject{{"game_categories", JsonArray{slots, others}}};
}

// The lobby's tiles and the games catalogue. The bet restrictions are in answers/games.json.
class Games final : public Feature {
 public:
  explicit Games(Backend& backend) : Feature(backend) {
    backend.AddTo("/init", [this](const Request&) { return Tiles(); });
    backend.AddTo("/game_updates", [this](const Request& request) {
      // Other features add to this path too, so a poll that does not ask for the tiles gets an
      // empty object from this one.
      return request.Text("game_categories") == "true" ? Tiles() : JsonObject();
    });
    backend.AddTo("/games", [](const Request&) {
      static const JsonObject catalogue = GameCategories("games_config", {}, CatalogueEntryOf);
      return catalogue;
    });
  }

 private:
  JsonObject Tiles() {
    static const Json crmTile =
        JsonObject{{"config_type", "crm_tile"}, {"crm_tile_id", "offers"}, {"max_crms", 3}, {"scroll_interval", 5}};
    static const JsonObject tiles = GameCategories("game_configurations", JsonArray{crmTile}, TileOf);
    if (!_backend.Get<Tutorials>().HasFirstTimeExperience()) return tiles;
    // The shared tiles stay as they are, since the change is made in the text of a copy. It gives
    // group 1 the asset name of group 5, while the tiles keep subcategory_id 1. The name is
    // replaced wherever it occurs, so another member that contained it would change too.
    return Json::Parse(ReplaceAll(Json(tiles).ToString(), kFavourites, kForNewPlayers)).Members();
  }
};

const FeatureOf<Games> kGames;

}  // namespace

// The client knows the crash game by its name.
std::string Game::InternalName() const { return Id == kCrashGame ? "Moonrusk" : ReplaceAll(ToLower(Name), " ", "_"); }

// The crash game must be ruled out first: 61 % 8 is 5, and that entry is true.
bool Game::IsNative() const { return Id != kCrashGame && kAreNative[Id % std::size(kAreNative)]; }

std::string Game::Provider() const {
  // IsNative is false for the crash game as well, so without this line it would count as one of
  // pellacor's.
  if (Id == kCrashGame) return "crash_game";
  return IsNative() ? "tolvar" : "pellacor";
}

Color Game::Shade(float brightness) const {
  // The cosine keeps a channel between 0.2 and 1 times the brightness. The three phases are a
  // third of a circle apart, so the channels always add up to 1.8 times the brightness, and only
  // the hue differs between games.
  const auto channel = [&](float phase) { return brightness * (0.6f + 0.4f * std::cos(2.39996f * Id + phase)); };
  return {channel(0), channel(2.0944f), channel(4.18879f), 1};
}

const GameGroup* Game::Group() const {
  for (const GameGroup& each : AllGameGroups()) {
    // Both ends belong to the group. Groups 1 and 5 cover the same games, and the first match
    // wins, so the tiles of games 1 to 3 name group 1.
    if (Id >= each.FirstGame && Id <= each.LastGame) return &each;
  }
  return nullptr;
}

const std::vector<Game>& AllGames() {
  static const std::vector<Game> games = [] {
    std::vector<Game> all;
    for (int index = 0; index < kGameCount; ++index) {
      // Index 0 gives "Comet Harbour", index 10 "Comet Teapots" and index 11 "Velvet Harbour".
      const std::string first = kFirstWords[index % std::size(kFirstWords)];
      all.push_back({index + 1, first + " " + kSecondWords[index % std::size(kSecondWords)]});
    }
    return all;
  }();
  return games;
}

const std::vector<GameGroup>& AllGameGroups() {
  static const std::vector<GameGroup> groups = {
      {1, kFavourites, "Great to start", 1, 3},       {2, "jackpots_group", "Jackpots", 5, 8},
      {3, "new_games_group", "New games", 11, 12, 3}, {4, "classics_group", "Classics", 30, 34},
      {5, kForNewPlayers, "Great to start", 1, 3},  // replaces the first group for them
  };
  return groups;
}

const Game& CrashGame() {
  static const Game game{kCrashGame, "Runaway Comet"};
  return game;
}

const Game* FindGameBySetId(int setGameId) {
  // AllGames() lacks the crash game, so its id is tested apart. Ids 101 to 160 find a slot game,
  // and what is left gives null.
  if (setGameId == CrashGame().SetGameId()) return &CrashGame();
  const auto found = std::ranges::find(AllGames(), setGameId, &Game::SetGameId);
  return found == AllGames().end() ? nullptr : &*found;
}

}  // namespace qs::sandbox
