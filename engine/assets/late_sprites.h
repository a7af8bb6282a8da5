#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>

#include "base/event.h"
#include "engine/assets/sprite_sheet.h"

namespace qs {

class Engine;

// Sprites whose sheets are loaded separately and may arrive later.
class LateSprites final : public Object {
 public:
  explicit LateSprites(Engine& engine) : _engine(engine) {}

  // Raised when a sheet is needed, with its name and a callback that delivers it, now or later. Until then its sprites
  // are invisible. Raised at most once a frame for each sheet, and not while the sheet is loaded.
  using UseSheet = Callback<std::shared_ptr<SpriteSheet>>;
  Event<const std::string&, const UseSheet&> SheetRequested;

  std::shared_ptr<Sprite> Get(const std::string& sheet, const std::string& name);

 private:
  struct Sheet {
    std::weak_ptr<SpriteSheet> Loaded;
    std::map<std::string, std::weak_ptr<Sprite>> Sprites;
    std::int64_t RequestedInFrame = -1;
  };

  void Request(const std::string& name);
  void Use(const std::string& name, const std::shared_ptr<SpriteSheet>& sheet);

  Engine& _engine;
  std::map<std::string, Sheet> _sheets;
};

}  // namespace qs
