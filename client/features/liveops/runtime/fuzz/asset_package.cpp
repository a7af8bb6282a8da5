/*
 * A libFuzzer target for loading asset bundles. The input is parsed as a JSON object whose members
 * act as the files of a package, and each asset path that the bundle lists is loaded in two ways.
 * The custom mutator works on JSON with a valid example at hand, so that inputs get past the
 * parser and reach the loading code. Platform and engine live across inputs, so each run ends by
 * settling what it has left in them.
 */
#include "base/exception.h"
#include "engine/assets/bundle.h"
#include "engine/assets/bundle_content.h"
#include "engine/assets/data_asset.h"
#include "engine/engine.h"
#include "engine/scene/game_object.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/json_mutator.h"

using namespace qs;

namespace {

// A package such as events, seasons and the star map bring: each member is a file.
constexpr const char* kExample = R"({
  "assets.json": ["Home.json", {"path": "Art/Row.json", "file": "Row.json"}, "map.asset", "cards.asset",
    {"path": "Info.json", "type": "skeleton", "value": "MissionsHubInfoPopupView"}, {"path": "a.txt", "type": "text"}],
  "Home.json": {"name": "Home", "rect": {"size": [400, 300], "anchorMin": [0, 0]}, "components": [
      {"type": "Text", "fields": {"FontSize": 40}}, {"type": "Image", "fields": {"Color": [1, 1, 1, 1]}, "enabled": false}],
    "children": [{"name": "Row", "template": "Row", "children": [{"name": "Label", "active": false}]}]},
  "Row.json": {"name": "Row", "tag": "a", "layer": 5, "children": [{"name": "Label", "components": [{"type": "Text"}]}]},
  "map.asset": {"type": "StarscapesStarsConfig",
    "fields": {"constellation_dependencies": [{"admin_id": 11, "Position": [0, 0]}]}},
  "cards.asset": {"type": "CollectablesSeasonalContentProvider",
    "fields": {"SeasonalContents": [{"AssetId": "Home", "Template": "Home"}]}},
  "a.txt": "text"})";

// Serves the members of the JSON object as files from memory, so a run needs no disk.
class Package final : public BundleContent {
 public:
  explicit Package(Json files) : _files(std::move(files)) {}
  std::vector<std::string> Names() const override {
    std::vector<std::string> names;
    for (const auto& each : _files.Members()) names.push_back(each.first);
    return names;
  }
  bool Has(const std::string& name) const override { return _files.Members().contains(name); }
  std::string Read(const std::string& name) const override {
    if (!Has(name)) throw IoException("There is no file " + name);
    const Json& file = _files[name];
    // A text member is the file's content as it stands, so "a.txt" reads as text without quotes.
    // Any other member is written out as JSON, which is how "Home.json" can be nested in the
    // example as a plain object.
    return file.IsText() ? file.As<std::string>() : file.ToString();
  }

 private:
  const Json _files;
};

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  // Made once, since building an engine for each input would slow the run. The platform comes
  // first and so is destroyed after the engine.
  static FakePlatform platform;
  static const auto engine = Make<Engine>();
  try {
    const auto bundle =
        Make<Bundle>("package", std::make_unique<Package>(Json::Parse({reinterpret_cast<const char*>(data), size})));
    for (const std::string& each : bundle->AssetPaths()) {
      try {
        // The path does not tell which kind of asset it names, so both kinds are tried.
        bundle->Load<GameObject>(each);
        bundle->Load<DataAsset>(each);
      } catch (const Exception&) {  // the others may still load
      }
    }
    bundle->Unload(true);
  } catch (const Exception&) {
  }
  // Runs a frame in which no time passes, so that work put off to the next frame happens within
  // this input and not during a later one.
  engine->Step(0);
  // The log belongs to the static platform and would otherwise grow with every input.
  platform.Log->Clear();
  return 0;
}

extern "C" std::size_t LLVMFuzzerCustomMutator(std::uint8_t* data, std::size_t size, std::size_t maxSize,
                                               unsigned seed) {
  static const Json example = Json::Parse(kExample);
  return MutateJson(example, data, size, maxSize, seed);
}
