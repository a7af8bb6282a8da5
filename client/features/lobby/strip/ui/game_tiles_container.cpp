#include "client/features/lobby/strip/ui/game_tiles_container.h"

#include "engine/input/screen.h"
#include "engine/platform.h"

namespace qs::lobby {

std::shared_ptr<RenderTexture> GameTilesContainer::RenewTexture() {
  const IScreen& screen = Platform::Get<IScreen>();
  SetTarget(Make<RenderTexture>(screen.Width(), screen.Height(), TextureFormat::Rgba32));
  return _texture;
}

bool GameTilesContainer::TextureFitsScreen() const { return _camera->PixelSize() == Platform::Get<IScreen>().Size(); }

// The object is destroyed only at the end of the frame; until then its camera would draw on the screen.
void GameTilesContainer::Dispose() {
  Owner().SetActive(false);
  SetTarget(nullptr);
  Destroy(Owner());
}

void GameTilesContainer::SetTarget(std::shared_ptr<RenderTexture> texture) {
  if (_texture) _texture->Release();
  _camera->Target = _texture = std::move(texture);
}

void PlaceInStrip(RectTransform& rect, int x, float scale) {
  constexpr Vector2 kLeftMiddle{0, 0.5f};
  rect.SetAnchors(kLeftMiddle, kLeftMiddle);
  rect.SetPivot(kLeftMiddle);
  rect.SetLocalScale({scale, scale, scale});
  rect.SetAnchoredPosition({static_cast<float>(x), 0});
}

}  // namespace qs::lobby
