/*
 * Gives the player the trophies he has won and offers a bundle of views for each season. The rules
 * file drives both: its colors name the rarities, and each season says how many of each were won.
 * The views are not stored but generated as JSON when a bundle is packed, and refer to each other
 * by name.
 */
#include "client/core/assets/asset_groups.h"
#include "sandbox/backend/asset_bundles.h"
#include "sandbox/backend/feature.h"

namespace qs::sandbox {
namespace {

// The trophies for complete sets of cards. The player holds them as currencies, and their pictures come in a bundle for
// each season.
class Trophies final : public Feature {
 public:
  explicit Trophies(Backend& backend) : Feature(backend) {
    for (const Json& season : _rules["seasons"].Items()) {
      const auto name = season["name"].As<std::string>();
      for (const auto& [rarity, color] : _rules["colors"].Members()) {
        // Joins position, name and rarity: position 4, name "spring" and rarity "gold" would give
        // "collectables_4_spring_gold". A rarity that the season doesn't list as won is added with
        // 0.
        const std::string currency = "collectables_" + season["position"].ToString() + "_" + name + "_" + rarity;
        _player.Add(currency, season["won"][rarity].Or(0));
      }
      // The name is captured by value, because the packing may run after this loop is over.
      backend.Get<AssetBundles>().Offer(assets::AssetGroups::Collectables, "collectablestrophiesseasonalassets/" + name,
                                        [this, name] { return PackPictures(name); });
    }
  }

 private:
  std::string PackPictures(const std::string& season) const {
    NamedFiles files;
    // Uses one name for both the file and the view in it, so the two can't differ.
    const auto add = [&](const std::string& name, const std::string& original, JsonArray children) {
      const JsonObject view{{"name", name}, {"template", original}, {"children", std::move(children)}};
      files.emplace_back(name + ".json", Json(view).ToString());
    };
    JsonArray shelf;
    for (const auto& [rarity, color] : _rules["colors"].Members()) {
      const bool isPrestige = rarity == "prestige";
      const std::string trophy = season + "_" + rarity;
      const JsonObject image{{"type", "Image"}, {"fields", JsonObject{{"Color", color}}}};
      // Each rarity gets three views that differ only in name. With the panel and the logo, two
      // rarities make 3 * 2 + 2 = 8 files.
      for (const std::string variant : {"", "_SetComplete", "_Showcase"}) {
        add(trophy + variant, isPrestige ? "PrestigeTrophy" : "PlainTrophy",
            {JsonObject{{"name", "Cup"}, {"components", JsonArray{image}}}});
      }
      // The shelf shows the variant without a suffix, so this template must match the name given
      // to add() above.
      shelf.push_back(
          JsonObject{{"name", rarity}, {"children", JsonArray{JsonObject{{"name", "Trophy"}, {"template", trophy}}}}});
    }
    const JsonObject title{{"type", "Localizable"},
                           {"fields", JsonObject{{"TranslationKey", "TROPHIES:SHOWCASE_VIEW_TITLE_" + season}}}};
    shelf.push_back(JsonObject{{"name", "Title"}, {"components", JsonArray{title}}});
    // Comes after the loop and the title, since the shelf is moved into the view.
    add(season + "_panel", "TrophyShelf", std::move(shelf));
    add(season + "_logo", "SeasonLogo", {});
    return PackFolder("backend/data/collectables/trophies", files);
  }

  const Json _rules = _backend.File("data/collectables/trophies.json");
};

const FeatureOf<Trophies> kTrophies;

}  // namespace
}  // namespace qs::sandbox
