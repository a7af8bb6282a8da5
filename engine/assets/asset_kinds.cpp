/*
 * Turns the source of an asset, a file's bytes or an inline JSON value, into an engine object. One
 * maker for each kind is registered during static initialization, and Bundle::Make later calls the
 * one chosen for the asset. Makers of sprites, sheets and materials fetch their textures through
 * source.Others, which may have to load them first, so making one asset can nest the making of
 * others. A missing texture or an unreadable picture throws, and Bundle::Get puts the file name in
 * front of the message.
 */
#include "engine/assets/asset_finder.h"
#include "engine/assets/asset_kind.h"
#include "engine/assets/asset_stand_in.h"
#include "engine/assets/asset_type.h"
#include "engine/assets/grown.h"
#include "engine/assets/json_members.h"
#include "engine/assets/late_sprites.h"
#include "engine/assets/sprite_sheet.h"
#include "engine/assets/template_reader.h"
#include "engine/assets/text_asset.h"
#include "engine/engine.h"
#include "engine/graphics/material.h"
#include "engine/graphics/mesh.h"
#include "engine/media/audio_clip.h"

// The engine's built-in asset kinds.
namespace qs {
namespace {

// Never returns null: a reference that finds nothing, or finds an asset that does not fit T,
// throws. Callers can therefore use the result without a check.
template <class T>
std::shared_ptr<T> Require(const AssetSource& source, const Json& reference) {
  const std::string name = reference.Or("");
  auto found = AsAsset<T>(source.Others.FindAsset(name, AssetType::Of<T>()));
  if (!found) throw TemplateException("there is no " + TypeKey::Of<T>().Name() + " named " + name);
  return found;
}

std::shared_ptr<Object> MakeText(const AssetSource& source) {
  auto text = Make<TextAsset>();
  text->Name = source.Name;
  // An inline text takes the place of the file, which Bundle::Make does not even read when there
  // is an inline value.
  text->Bytes = source.Value.IsText() ? source.Value.As<std::string>() : source.Content;
  return text;
}

std::shared_ptr<Object> MakePicture(const AssetSource& source) {
  auto texture = Make<Texture>(1, 1);
  // The texture gets its own copy of the bytes, because the source lives only as long as this call
  // while the decoding may come later.
  if (!texture->DecodeLater({source.Content.begin(), source.Content.end()})) {
    throw TemplateException("it is no picture that can be read");
  }
  texture->Name = source.Name;
  return texture;
}

std::shared_ptr<Object> MakeSound(const AssetSource& source) {
  auto clip = AudioClip::FromWave(source.Name, {source.Content.begin(), source.Content.end()});
  if (!clip) throw TemplateException("it is no sound that can be read");
  return clip;
}

std::shared_ptr<Sprite> ReadSprite(const Json& json, std::string name, const std::shared_ptr<Texture>& texture) {
  CheckMembers(json, {"texture", "area", "pivot", "border", "pixelsPerUnit"});
  auto sprite = Make<Sprite>();
  sprite->Name = std::move(name);
  sprite->From = texture;
  // The whole texture is the default and has to be set before "area" is read, which would
  // otherwise be overwritten. Without "area", a sprite on a 128 x 64 texture covers {0, 0, 128,
  // 64}.
  sprite->Area = {0, 0, static_cast<float>(texture->Width()), static_cast<float>(texture->Height())};
  ReadMember(json, "area", sprite->Area);
  ReadMember(json, "pivot", sprite->Pivot);
  ReadMember(json, "border", sprite->Border);
  ReadMember(json, "pixelsPerUnit", sprite->PixelsPerUnit);
  return sprite;
}

// {"texture": "coins.png", "area": [0, 0, 64, 64]}, or {"sheet": "Coins", "sprite": "coin_1"} for a sprite whose sheet
// is loaded separately.
std::shared_ptr<Object> MakeSprite(const AssetSource& source) {
  const Json json = source.ReadJson();
  // Without a "sheet" the sprite is cut from a texture that is loaded right here. With one,
  // nothing is loaded: the sprite comes from LateSprites, under the asset's own name if "sprite"
  // is absent.
  if (json["sheet"].IsNull()) return ReadSprite(json, source.Name, Require<Texture>(source, json["texture"]));
  CheckMembers(json, {"sheet", "sprite"});
  const std::string name = json["sprite"].Or(source.Name);
  return Engine::Current().Get<LateSprites>().Get(json["sheet"].As<std::string>(), name);
}

// {"texture": "coins.png", "sprites": {"coin_1": {"area": [0, 0, 64, 64]}}}
std::shared_ptr<Object> MakeSpriteSheet(const AssetSource& source) {
  const Json json = source.ReadJson();
  CheckMembers(json, {"texture", "sprites"});
  // Loaded once, ahead of the sprites, which then all share this texture.
  const auto texture = Require<Texture>(source, json["texture"]);
  auto sheet = Make<SpriteSheet>();
  sheet->Name = source.Name;
  ReadMap(json, "sprites",
          [&](const std::string& name, const Json& each) { sheet->Sprites[name] = ReadSprite(each, name, texture); });
  return sheet;
}

std::shared_ptr<Object> MakeTemplate(const AssetSource& source) {
  auto root = ReadTemplate(source.ReadJson(), source.Others);
  // A name in the template itself takes priority; the file name only fills the gap.
  if (root->Name().empty()) root->SetName(source.Name);
  return root;
}

std::shared_ptr<Object> MakeRecord(const AssetSource& source) {
  auto record = ReadData(source.ReadJson(), source.Others);
  record->Name = source.Name;
  // Comes last, so that the record's own code finds its fields read and its name set.
  record->OnLoaded();
  return record;
}

// Generates a placeholder from the named class, for content that has no art yet.
std::shared_ptr<Object> MakeSkeleton(const AssetSource& source) {
  const std::string name = source.ReadJson().As<std::string>();
  // Components are tried first, so a component class wins over a data class of the same name.
  if (const ComponentType* type = ComponentType::Find(name)) return GrowTemplate(*type, source.Name);
  if (const DataType* type = DataType::Find(name)) return GrowData(*type, source.Name);
  throw TemplateException("there is no class " + name);
}

// {"shader": "UI/Shine", "floats": {"_Power": 2}, "colors": {"_Color": [1, 1, 1]}, "textures": {"_MainTex": "a.png"}}
std::shared_ptr<Object> MakeMaterial(const AssetSource& source) {
  const Json json = source.ReadJson();
  CheckMembers(json, {"shader", "floats", "ints", "vectors", "colors", "textures"});
  auto material = Make<Material>(json["shader"].Or(""));
  material->Name = source.Name;
  // The second argument decides the type under which a list is read and stored: 0.0f makes T a
  // float and 0 an int, so changing a literal changes which Material::Set is called.
  const auto set = [&]<class T>(const char* list, T unset) {
    ReadMap(json, list, [&](const std::string& name, const Json& each) {
      // Starts afresh for each entry, so nothing carries over from the entry before.
      T value = unset;
      ReadSetting(each, value);
      material->Set(name, value);
    });
  };
  set("floats", 0.0f);
  set("ints", 0);
  set("vectors", Vector4());
  set("colors", Color());
  ReadMap(json, "textures",
          [&](const std::string& name, const Json& each) { material->Set(name, Require<Texture>(source, each)); });
  return material;
}

// {"vertices": [[0, 0], [0, 1], [1, 1, 0.5]], "uvs": [[0, 0], [0, 1], [1, 1]], "triangles": [0, 1, 2]}
std::shared_ptr<Object> MakeMesh(const AssetSource& source) {
  const Json json = source.ReadJson();
  CheckMembers(json, {"vertices", "uvs", "triangles"});
  auto mesh = Make<Mesh>();
  mesh->Name = source.Name;
  std::vector<Vector2> uvs;
  ReadMember(json, "vertices", mesh->Vertices);
  ReadMember(json, "uvs", uvs);
  ReadMember(json, "triangles", mesh->Triangles());
  // The pairs are read as Vector2 and then copied in order into the first set of uvs, whose
  // elements are of another type. The order matters, as each uv belongs to the vertex at the same
  // index.
  for (const Vector2 each : uvs) mesh->Uvs[0].push_back({each.X, each.Y});
  return mesh;
}

// Register returns true, so the && chain runs to its end and each kind is added in this order. The
// extension is only the default: a record kept in a .json file needs "type": "record" in the asset
// list, or it is read as a template.
const bool kAreKnown = AssetKind::Register({"text", {".txt", ".csv", ".xml", ".html", ".bytes"}, MakeText}) &&
                       AssetKind::Register({"picture", {".png", ".jpg", ".jpeg"}, MakePicture}) &&
                       AssetKind::Register({"sound", {".wav"}, MakeSound}) &&
                       AssetKind::Register({"sprite", {".sprite"}, MakeSprite}) &&
                       AssetKind::Register({"spritesheet", {SpriteSheet::kExtension}, MakeSpriteSheet}) &&
                       AssetKind::Register({"template", {".json"}, MakeTemplate}) &&
                       AssetKind::Register({"record", {".asset"}, MakeRecord}) &&
                       AssetKind::Register({"material", {".material"}, MakeMaterial}) &&
                       AssetKind::Register({"mesh", {".mesh"}, MakeMesh}) &&
                       AssetKind::Register({"skeleton", {".skeleton"}, MakeSkeleton});

template <class T>
std::shared_ptr<Object> MakeEmpty(const std::string& name) {
  auto made = Make<T>();
  made->Name = name;
  return made;
}

// Fields of these two classes can get an empty but named object when there is no content; the
// chain works like the one above.
const bool kHaveStandIns = UseAssetStandIn(TypeKey::Of<TextAsset>(), MakeEmpty<TextAsset>) &&
                           UseAssetStandIn(TypeKey::Of<SpriteSheet>(), MakeEmpty<SpriteSheet>);

}  // namespace
}  // namespace qs
