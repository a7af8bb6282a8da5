#include "client/core/assets/asset_groups.h"
#include "engine/files/local_files.h"
#include "engine/files/path.h"
#include "sandbox/backend/asset_bundles.h"

namespace qs::sandbox {
namespace {

// The figure of the template CharmFigure, in the charm's shape: its silhouette, and the coloured picture above it.
std::string FigureOf(const std::string& picture) {
  const JsonObject image{{"type", "Image"}, {"fields", JsonObject{{"Sprite", picture}}}};
  const auto part = [&](const char* name) { return JsonObject{{"name", name}, {"components", JsonArray{image}}}; };
  const JsonObject body{{"name", "Body"}, {"children", JsonArray{part("Shadow"), part("Colour")}}};
  return Json(JsonObject{{"template", "CharmFigure"}, {"children", JsonArray{body}}}).ToString();
}

std::string PackCharacter(const std::string& assetId) {
  const std::string figure = assetId + "_figure", picture = assetId + "_picture";
  const JsonObject fields{{"Character", figure}, {"CharacterSprite", picture}};
  const Json asset = JsonObject{{"type", "CharmCharacterAsset"}, {"fields", fields}};
  return PackFiles({{picture + ".png", LocalFiles().Read("sandbox/backend/data/charms/" + assetId + ".png")},
                    {figure + ".json", FigureOf(picture)},
                    {assetId + ".asset", asset.ToString()}});
}

// The characters of the charms. Each picture in data/charms/ gets a bundle of its own.
class CharmsArt final : public Feature {
 public:
  explicit CharmsArt(Backend& backend) : Feature(backend) {
    for (const FileInfo& each : LocalFiles().ListFiles("sandbox/backend/data/charms", "*.png")) {
      const std::string file = FileNameOf(each.Path);
      const std::string assetId = file.substr(0, file.rfind('.'));
      backend.Get<AssetBundles>().Offer(assets::AssetGroups::Charms, "CharmsCharacters/" + assetId,
                                        [assetId] { return PackCharacter(assetId); });
    }
  }
};

const FeatureOf<CharmsArt> kCharmsArt;

}  // namespace
}  // namespace qs::sandbox
