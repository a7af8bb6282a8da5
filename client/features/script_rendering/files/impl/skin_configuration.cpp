/*
 * Turns a skin's manifest and files into materials and registers them in place of assets of the
 * game. ProcessConfigurationManifest must come first, since it collects the paths that
 * CompleteLoad reads. CompleteLoad makes the sheets, then the videos, then the registrations, and
 * takes hashes from a counter that starts at the base hash. While the page draws, ProvideOverride
 * goes from a command's hash to a file name and from there to a frame. Unload frees the materials
 * and textures but keeps what the manifest gave, so CompleteLoad can run again.
 */
#include "client/features/script_rendering/files/impl/skin_configuration.h"

#include "base/json.h"
#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "client/features/script_rendering/frames/commands.h"
#include "client/features/script_rendering/frames/json_nodes.h"
#include "client/features/script_rendering/materials/materials_factory.h"
#include "client/features/script_rendering/materials/template_texture_store.h"
#include "engine/files/files.h"
#include "engine/files/path.h"
#include "engine/graphics/texture.h"
#include "engine/platform.h"

namespace qs::script_rendering {
namespace {

bool IsVideo(const std::string& file) { return file.ends_with(".ogv"); }

std::vector<std::uint8_t> ReadBytes(const std::string& path) {
  const std::string bytes = Platform::Get<IFiles>().Read(path);
  return {bytes.begin(), bytes.end()};
}

std::shared_ptr<Texture> LoadPicture(const std::string& path) {
  auto picture = Make<Texture>(1, 1);
  if (!picture->Decode(ReadBytes(path))) throw IoException("Cannot read the picture " + path);
  return picture;
}

}  // namespace

SkinSpriteSheet::SkinSpriteSheet(const Json& description, std::uint32_t hash) : SheetHash(hash) {
  const Json& size = description["meta"]["size"];
  const auto width = static_cast<float>(NumberOf(size["w"]));
  const auto height = static_cast<float>(NumberOf(size["h"]));
  // The negated test refuses NaN as well. A zero would make the divisions below yield useless
  // coordinates.
  if (!(width > 0 && height > 0)) throw FormatException("The sprite sheet has no size");
  for (const Json& each : description["frames"].Items()) {
    const Json& frame = each["frame"];
    if (frame.IsNull()) continue;
    const auto side = [&](const char* name) { return static_cast<float>(IntegerOf(frame[name])); };
    // Pixels become fractions of the sheet: x 256 and w 128 in a sheet 1024 wide give 0.25 and
    // 0.125.
    UVs[TextOf(each["filename"])] = {side("x") / width, side("y") / height, side("w") / width, side("h") / height};
  }
}

void SkinConfiguration::ProcessConfigurationManifest(const Json& manifest) {
  _baseHash = _finalHash = HashOf(manifest["base_hash"]);
  _replacements.clear();
  _sheetPaths.clear();
  _requiredFiles.clear();
  for (const Json& each : manifest["replacements"].Items()) {
    const std::string file = TextOf(each["filename"]);
    // The list of files needs the folder, while the replacement keeps the bare name, by which the
    // video's hash is found later.
    if (IsVideo(file)) _requiredFiles.push_back("videos/" + file);
    _replacements[TextOf(each["id"])] = file;
  }
  for (const Json& each : manifest["sheets"].Items()) {
    const auto& [description, picture] = _sheetPaths.emplace_back(TextOf(each["json"]), TextOf(each["texture"]));
    _requiredFiles.push_back(description);
    _requiredFiles.push_back(picture);
  }
}

void SkinConfiguration::CompleteLoad(const std::string& folder) {
  // Checked before anything is made, so an unknown id leaves no materials behind.
  for (const auto& [point, file] : _replacements) {
    if (!_replacementPoints->contains(point)) throw KeyNotFoundException("The game has no asset \"" + point + "\"");
  }
  // Starts the count anew, so that loading the skin again gives the same hashes.
  _finalHash = _baseHash;
  LoadSheets(folder);
  LoadVideos(folder);
  RegisterReplacements();
}

void SkinConfiguration::LoadSheets(const std::string& folder) {
  MaterialsFactory* const materials = MaterialsFactory::Instance();
  for (const auto& [description, picture] : _sheetPaths) {
    const std::string text = Platform::Get<IFiles>().ReadText(PathBelow(folder, description));
    SkinSpriteSheet& sheet = _sheets.emplace_back(Json::Parse(text), _finalHash);
    // A sheet takes the first hash of a block as long as its number of frames. With base hash
    // 1000, sheets of 3 and 5 frames get 1000 and 1003, and the counter ends at 1008.
    _finalHash += static_cast<std::uint32_t>(sheet.UVs.size());
    sheet.BoundTexture = LoadPicture(PathBelow(folder, picture));
    if (!materials) continue;
    materials->InsertDynamicTextureAsset(sheet.BoundTexture, sheet.SheetHash,
                                         *TemplateTextureStore::Get().AlphaSingleTexture_NoStencil);
  }
}

void SkinConfiguration::LoadVideos(const std::string& folder) {
  MaterialsFactory* const materials = MaterialsFactory::Instance();
  for (const std::string& file : _requiredFiles) {
    // Several replacements may name the same video. It is loaded once, and they share its hash.
    if (!IsVideo(file) || _videoFilenameToHash.contains(FileNameOf(file))) continue;
    // Counted up before use, so after sheets that end at 1008 the first video gets 1009. The last
    // video's hash is then _finalHash itself, which Covers includes.
    ++_finalHash;
    _videoFilenameToHash[FileNameOf(file)] = _finalHash;
    _videoHashes.insert(_finalHash);
    // The size is nominal: the decoder knows the real one.
    if (materials) materials->InsertDynamicVideoAsset(ReadBytes(PathBelow(folder, file)), _finalHash, 16, 15);
  }
}

void SkinConfiguration::RegisterReplacements() {
  // Pictures are numbered from the base hash again, in the order of _replacements. Such a number
  // may equal a sheet's hash, but it is a key of _sheetHashToFilename and names a picture, not a
  // sheet.
  std::uint32_t hash = _baseHash;
  for (const auto& [id, file] : _replacements) {
    const ReplacementPoint& point = _replacementPoints->at(id);
    if (IsVideo(file)) {
      TessalineNativeFactory::RegisterDynamicVideo(point.Path, _videoFilenameToHash[FileNameOf(file)], point.Scene);
    } else {
      _sheetHashToFilename[hash] = file;
      TessalineNativeFactory::RegisterDynamicTexture(point.Path, hash, point.Scene);
      ++hash;
    }
  }
}

void SkinConfiguration::Unload() {
  if (MaterialsFactory* const materials = MaterialsFactory::Instance()) {
    // The materials go before the textures that they were made from.
    for (const SkinSpriteSheet& each : _sheets) materials->UnloadMaterial(each.SheetHash);
    for (const std::uint32_t hash : _videoHashes) materials->UnloadMaterial(hash);
  }
  for (const SkinSpriteSheet& each : _sheets) {
    // It is null if the picture failed to load, because the sheet joins the list before its
    // picture is read.
    if (each.BoundTexture) each.BoundTexture->Destroy();
  }
  _sheets.clear();
  _sheetHashToFilename.clear();
  _videoFilenameToHash.clear();
  _videoHashes.clear();
}

void SkinConfiguration::ProvideOverride(Sprite2dCommand& command) const {
  if (_videoHashes.contains(command.Hash)) return;  // it has a material of its own
  // For example, 1001 finds "b.png", and the command then gets the hash of the sheet that has a
  // frame "b.png", with that frame's rectangle. A hash without an entry leaves the command as it
  // is.
  const auto replacement = _sheetHashToFilename.find(command.Hash);
  if (replacement == _sheetHashToFilename.end()) return;
  for (const SkinSpriteSheet& sheet : _sheets) {
    const auto frame = sheet.UVs.find(replacement->second);
    if (frame != sheet.UVs.end()) command.UpdateForDynamicTextures(sheet.SheetHash, frame->second);
  }
}

}  // namespace qs::script_rendering
