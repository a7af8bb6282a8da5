/*
 * Hands out sprites before their sheet is there and fills in the same objects once it arrives. Get
 * makes an empty sprite and asks for the sheet through Request; the callback leads to Use, which
 * copies the sheet's data into the sprites that are still alive. Sheets and sprites are held
 * weakly here, so this cache keeps none of them alive.
 */
#include "engine/assets/late_sprites.h"

#include "engine/engine.h"
#include "engine/graphics/graphic.h"
#include "engine/log/engine_log.h"
#include "engine/scene/scene.h"

namespace qs {
namespace {

void Show(Sprite& late, const std::shared_ptr<SpriteSheet>& sheet) {
  const auto found = sheet->Find(late.Name);
  if (!found) {
    WriteToEngineLog(LogKind::Warning, "The sprite sheet " + sheet->Name + " has no sprite " + late.Name + ".");
    return;
  }
  late.From = found->From;
  late.Alpha = found->Alpha;
  late.Area = found->Area;
  late.Pivot = found->Pivot;
  late.Border = found->Border;
  late.PixelsPerUnit = found->PixelsPerUnit;
  late.KeepAlive(sheet);
}

}  // namespace

std::shared_ptr<Sprite> LateSprites::Get(const std::string& sheetName, const std::string& name) {
  Sheet& sheet = _sheets[sheetName];
  auto sprite = sheet.Sprites[name].lock();
  if (sprite && sprite->From) return sprite;
  if (!sprite) {
    sprite = Make<Sprite>();
    sprite->Name = name;
    sheet.Sprites[name] = sprite;
  }
  if (const auto loaded = sheet.Loaded.lock()) {
    Show(*sprite, loaded);
  } else {
    Request(sheetName);
  }
  return sprite;
}

void LateSprites::Request(const std::string& name) {
  Sheet& sheet = _sheets[name];
  // Notes the frame before the event is raised, so a second sprite of the sheet, even one that a
  // handler asks for, raises nothing in this frame.
  if (std::exchange(sheet.RequestedInFrame, _engine.Time().Frame) == _engine.Time().Frame) return;
  SheetRequested(name, UseSheet(this, [this, name](const std::shared_ptr<SpriteSheet>& loaded) { Use(name, loaded); }));
}

void LateSprites::Use(const std::string& name, const std::shared_ptr<SpriteSheet>& loaded) {
  // Without a sheet nothing is stored, so a Get in a later frame asks again.
  if (!loaded) return;
  Sheet& sheet = _sheets[name];
  sheet.Loaded = loaded;
  for (const auto& [sprite, late] : sheet.Sprites) {
    if (const auto alive = late.lock()) Show(*alive, loaded);
  }
  for (Graphic* each : _engine.GetScene().FindAll<Graphic>(Search::All)) each->MarkDirty();
}

}  // namespace qs
