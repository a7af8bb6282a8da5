/*
 * Lends the native library a pixel buffer to draw into, asks it to draw, and copies the result to
 * a texture in the scene. StartDrawing opens this path once for the whole process. From then on
 * each update offers the surface again, and each rendered camera leads to an upload if the
 * library's picture count has changed. Separately, the parts that the library lists as JSON become
 * child objects, whose anchors are shares of the screen.
 */
#include "sandbox/games/native_game_screen.h"

#include <utility>

#include "base/json.h"
#include "engine/engine.h"
#include "engine/graphics/cameras.h"
#include "engine/graphics/texture.h"
#include "engine/input/screen.h"
#include "engine/platform.h"
#include "engine/scene/scene.h"
#include "engine/ui/text.h"
#include "sandbox/walk/frame_costs.h"

template class qs::KnownComponent<qs::sandbox::NativeGameScreen>;

namespace qs::sandbox {
namespace {

// Shared by all screens and never set back, so a screen created later starts offering its surface
// from its own OnUpdate.
bool isSeen = false;

}  // namespace

void NativeGameScreen::StartDrawing(Scene& scene) {
  if (std::exchange(isSeen, true)) return;
  for (NativeGameScreen* each : scene.FindAll<NativeGameScreen>()) {
    each->OfferSurface();
    NativeFunction<DrawFrame()>("AndroidHostExtension", "GetRenderEventFunc")()(0);
    each->ShowPicture();
  }
}

void NativeGameScreen::OnCreated() {
  _screenAtCreation = Platform::Get<IScreen>().Size();
  Engine::Current().Get<Cameras>().Rendered += {this, &NativeGameScreen::OnRendered};
}

void NativeGameScreen::OnDestroyed() {
  Engine::Current().Get<Cameras>().Rendered -= {this, &NativeGameScreen::OnRendered};
  _setSurface(nullptr, 0, 0, 1, 1);
}

void NativeGameScreen::OnUpdate(float) {
  if (isSeen) OfferSurface();
  FrameCosts::LeaveOut([this] { PlaceParts(); });
}

// Runs every frame, because another game's screen takes the surface away when it is destroyed.
void NativeGameScreen::OfferSurface() {
  const IScreen& screen = Platform::Get<IScreen>();
  // The library gets a bare pointer into this buffer. A resize may move the buffer, so the call
  // below has to follow it, and OnDestroyed passes null before the buffer goes away.
  _pixels.resize(Texture::ByteCount(screen.Width(), screen.Height(), TextureFormat::Rgba32));
  _setSurface(_pixels.data(), screen.Width(), screen.Height(), screen.Size().X / _screenAtCreation.X,
              screen.Size().Y / _screenAtCreation.Y);
}

void NativeGameScreen::ShowPicture() {
  const std::int32_t picture = _countPictures();
  // Until drawing has started, the new count is not stored, so a picture counted too early is
  // still shown later.
  if (!isSeen || std::exchange(_shownPicture, picture) == picture) return;
  const IScreen& screen = Platform::Get<IScreen>();
  const auto texture = Picture->GetTexture();
  if (!texture || texture->Width() != screen.Width() || texture->Height() != screen.Height()) {
    Picture->SetTexture(std::make_shared<Texture>(screen.Width(), screen.Height()));
  }
  Picture->GetTexture()->Upload(_pixels);
  Picture->Owner().SetActive(true);
}

void NativeGameScreen::PlaceParts() {
  std::string parts = _getParts();
  if (parts == _parts) return;
  _parts = std::move(parts);
  const JsonArray list = Json::Parse(_parts).Items();
  while (Owner().Children().size() < list.size()) Part.Create(&Owner());
  for (std::size_t i = 0; i < Owner().Children().size(); ++i) {
    GameObject& object = *Owner().Children()[i];
    object.SetActive(i < list.size());
    if (i < list.size()) Place(list[i], object);
  }
}

void NativeGameScreen::Place(const Json& part, GameObject& object) const {
  const auto share = [&](const char* name, float whole) { return static_cast<float>(part[name].Or(0.0)) / whole; };
  // The library measures y down from the top, but anchors go up from the bottom. On a screen 1000
  // high, a part with y 100 and height 200 lies between 0.7 and 0.9.
  const float left = share("x", _screenAtCreation.X), top = 1 - share("y", _screenAtCreation.Y);
  object.SetName(part["name"].Or(""));
  object.Rect().SetAnchors({left, top - share("height", _screenAtCreation.Y)},
                           {left + share("width", _screenAtCreation.X), top});
  object.Get<Graphic>()->CatchesTouches = part["is_button"].Or(false);
  object.GetInChildren<Text>(Search::All)->SetText(part["text"].Or(""));
}

}  // namespace qs::sandbox
