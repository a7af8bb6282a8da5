#pragma once

#include <memory>
#include <string>

#include "base/completion_source.h"
#include "base/container.h"

namespace qs {
struct Sprite;
}
namespace qs::lobby {
class IGameTilesAssetLoader;
}

namespace qs::missions {

// A slot game in which an objective can be played. Create it with the container, fill it, then call LoadAssets once.
class GameInfo final : public Object {
 public:
  int GameId = 0;
  int ZarnelRequired = 0;  // to unlock the game
  bool IsCurrentGame = false;
  bool IsLocked = false;
  std::string GameName;
  std::string SpriteSheetName;

  // Never completes for a game without a sprite sheet.
  Task<std::shared_ptr<Sprite>> GameIcon() const { return _icon.GetTask(); }
  void LoadAssets();
  // Releases the icon, and cancels GameIcon if it is still loading.
  void Dispose();

 private:
  Task<> LoadIcon();

  lobby::IGameTilesAssetLoader& _loader = Inject<lobby::IGameTilesAssetLoader>();
  CompletionSource<std::shared_ptr<Sprite>> _icon;
  bool _holdsReference = false;
};

}  // namespace qs::missions
