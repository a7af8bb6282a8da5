/*
 * Loads an icon in a coroutine and switches between spinner, icon and failure marker as the load
 * proceeds.
 */
#include "client/features/missions/screen/items/load_game_icon.h"

#include "base/log/log.h"

namespace qs::missions {
namespace {

// The object may have been destroyed while the icon was loading.
void SetShown(const Handle<GameObject>& object, bool isShown) {
  if (object) object->SetActive(isShown);
}

}  // namespace

Task<> LoadGameIcon(Task<std::shared_ptr<Sprite>> load, Handle<Image> icon, Handle<GameObject> spinner,
                    Handle<GameObject> failureMarker) {
  // Clears the marker of an earlier failed load, even if there is no icon to fill.
  SetShown(failureMarker, false);
  if (!icon) co_return;
  icon->Owner().SetActive(false);
  SetShown(spinner, true);
  try {
    const auto sprite = co_await load;
    // The icon is tested again because it can disappear during the wait.
    if (!sprite || !icon) co_return;
    icon->Owner().SetActive(true);
    SetShown(spinner, false);
    icon->SetSprite(sprite);
  } catch (const OperationCancelledException&) {
  } catch (...) {
    // Without a marker the spinner stays, so the place isn't left blank.
    if (failureMarker) SetShown(spinner, false);
    SetShown(failureMarker, true);
    Log::Warn(nullptr, "MissionIconLoadingFailed: {0}", std::current_exception());
  }
}

}  // namespace qs::missions
