#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <unordered_map>
#include <unordered_set>
#include <utility>
#include <vector>

#include "base/ordered_map.h"
#include "engine/math.h"

namespace qs {
class Json;
class Texture;
}  // namespace qs

namespace qs::script_rendering {

struct Sprite2dCommand;

// An asset of the game that skins may replace.
struct ReplacementPoint {
  std::string Path;   // as the page names it
  std::string Scene;  // the name of its scene
};
using ReplacementPoints = std::unordered_map<std::string, ReplacementPoint>;  // by their ids

// A picture with many frames.
struct SkinSpriteSheet {
  // Reads the sheet's description. Throws FormatException if that has no size.
  SkinSpriteSheet(const Json& description, std::uint32_t hash);

  std::uint32_t SheetHash;
  std::unordered_map<std::string, Rectangle> UVs;  // by the frames' file names
  std::shared_ptr<Texture> BoundTexture;
};

// One skin of a game. Its pictures and videos have hashes from a range of their own. The page draws a replaced picture
// with a hash of that range, which ProvideOverride turns into a frame of a sheet.
class SkinConfiguration {
 public:
  SkinConfiguration(std::string id, std::string name, std::string path, std::shared_ptr<const ReplacementPoints> points)
      : Id(std::move(id)), Name(std::move(name)), Path(std::move(path)), _replacementPoints(std::move(points)) {}

  const std::string Id;
  const std::string Name;
  const std::string Path;  // of the folder with its files

  bool IsInitialized() const { return !_replacements.empty(); }
  void ProcessConfigurationManifest(const Json& manifest);
  const std::vector<std::string>& RequiredFiles() const { return _requiredFiles; }

  // Makes the skin's materials from its files, and tells the page about them. Throws an exception if a file is missing
  // or damaged; call Unload then.
  void CompleteLoad(const std::string& folder);
  void Unload();

  bool Covers(std::uint32_t hash) const { return hash >= _baseHash && hash <= _finalHash; }
  void ProvideOverride(Sprite2dCommand& command) const;

 private:
  void LoadSheets(const std::string& folder);
  void LoadVideos(const std::string& folder);
  void RegisterReplacements();

  const std::shared_ptr<const ReplacementPoints> _replacementPoints;
  std::uint32_t _baseHash = 0;
  std::uint32_t _finalHash = 0;
  OrderedMap<std::string, std::string> _replacements;            // file names by the ids of replacement points
  std::vector<std::pair<std::string, std::string>> _sheetPaths;  // a description and its picture
  std::vector<std::string> _requiredFiles;

  std::vector<SkinSpriteSheet> _sheets;
  std::unordered_map<std::uint32_t, std::string> _sheetHashToFilename;
  std::unordered_map<std::string, std::uint32_t> _videoFilenameToHash;
  std::unordered_set<std::uint32_t> _videoHashes;
};

}  // namespace qs::script_rendering
