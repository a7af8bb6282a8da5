#include "client/features/store/upsale/ui/upsale_reels.h"

#include <algorithm>

#include "engine/assets/skeleton_rule.h"

namespace qs::store {
namespace {

const bool kThereAreThreeReels = AmendSkeleton<UpsaleReels>("Reels", {.Count = 3});

}  // namespace

std::shared_ptr<RenderTexture> UpsaleReels::Initialise(Vector2 size) {
  const auto pixels = [](float length) { return std::max(1, static_cast<int>(length)); };
  _camera->Target = _texture = Make<RenderTexture>(pixels(size.X), pixels(size.Y), TextureFormat::Rgba32);
  return _texture;
}

// The object is destroyed only at the end of the frame; until then its camera would draw on the screen.
void UpsaleReels::Dispose() {
  Owner().SetActive(false);
  _camera->Target = nullptr;
  if (_texture) std::exchange(_texture, nullptr)->Release();
  Destroy(Owner());
}

}  // namespace qs::store
