/*
 * Mirrors the picture of a native game as objects in the scene. OnUpdate fetches the picture as
 * JSON text and, when it has changed, gives each part a child object, which Show names, places,
 * colours and labels.
 */
#include "sandbox/games/native_game_picture.h"

#include "base/json.h"
#include "engine/input/screen.h"
#include "engine/platform.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

template class qs::KnownComponent<qs::sandbox::NativeGamePicture>;

namespace qs::sandbox {

void NativeGamePicture::OnUpdate(float) {
  std::string picture = _getPicture();
  // Comparing the text first saves parsing and laying out an unchanged picture in each frame.
  if (picture == _shown) return;
  _shown = std::move(picture);
  const JsonArray parts = Json::Parse(_shown).Items();
  while (Owner().Children().size() < parts.size()) Part.Create(&Owner());
  for (std::size_t i = 0; i < Owner().Children().size(); ++i) {
    GameObject& object = *Owner().Children()[i];
    // Spare objects are switched off and kept for later: after five parts, a picture of three
    // hides the last two.
    object.SetActive(i < parts.size());
    if (i < parts.size()) Show(parts[i], object);
  }
}

void NativeGamePicture::Show(const Json& part, GameObject& object) const {
  const auto number = [&](const char* name) { return static_cast<float>(part[name].Or(0.0)); };
  const Vector2 screen = Platform::Get<IScreen>().Size();
  // The picture counts pixels from the top, anchors count shares from the bottom. On a screen 1000
  // high, y = 200 and a height of 100 give anchors from 0.7 to 0.8.
  const float left = number("x") / screen.X, top = 1 - number("y") / screen.Y;
  object.SetName(part["name"].Or(""));
  object.Rect().SetAnchors({left, top - number("height") / screen.Y}, {left + number("width") / screen.X, top});
  const int color = part["color"].Or(0);
  const auto channel = [&](int shift) { return static_cast<float>(color >> shift & 0xff) / 255; };
  // The colour 0, also that of a part without one, is transparent and not black.
  object.Get<Image>()->SetColor({channel(16), channel(8), channel(0), color == 0 ? 0.0f : 1.0f});
  Text& text = *object.GetInChildren<Text>(Search::All);
  text.SetText(part["text"].Or(""));
  text.FontSize = number("text_height");
}

}  // namespace qs::sandbox
