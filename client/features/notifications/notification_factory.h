/*
 * Offers two steps towards a banner: LoadNotificationAsset fetches a downloaded template, and the
 * Create methods copy a template and fill the copy. The factory keeps neither templates nor
 * banners, only references to the bundle provider and the orientation manager. The banner classes
 * are merely declared here, so a caller that uses their members must include their definitions.
 */
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <utility>

#include "base/cancellation.h"
#include "base/container.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"
#include "client/features/notifications/notification_definitions.h"
#include "engine/scene/game_object.h"

namespace qs::assets {
class IAssetBundlesProviderModel;
}
namespace qs::views {
class IQuellstarOrientationManager;
}

namespace qs::notifications {

class BoostedZarnelNotificationProperties;
class CrashGameWinNotificationProperties;
class INotification;
class NotificationBaseJackpotWinProperties;
class NotificationBaseProperties;
class NotificationJackpotWinWithTierProperties;
class ZarnelEarnedNotificationProperties;

// Creates banners: copies of a template, without a parent, filled from a notification. Throws InvalidCastException if
// the notification's type does not match the banner.
class NotificationFactory {
 public:
  using Banner = NotificationBaseProperties;

  // Throws MissingReferenceException, which names the game, when there is no template.
  Banner* CreateJackpotWinNotification(const INotification& notification,
                                       const NotificationBaseJackpotWinProperties* original) const;
  // Needs a win like the method above, but takes the template by reference, so a missing template
  // has to be caught by the caller.
  Banner* CreateJackpotWinWithTierNotification(const INotification& notification,
                                               const NotificationJackpotWinWithTierProperties& original) const;
  // The notification is accepted but not used, so its type is not checked.
  Banner* CreateMilestoneNotification(const INotification& notification, const Banner& original) const;
  Banner* CreateZarnelEarnedNotification(const INotification& notification,
                                         const ZarnelEarnedNotificationProperties& original) const;
  Banner* CreateBoostedZarnelNotification(const INotification& notification,
                                          const BoostedZarnelNotificationProperties& original) const;
  Banner* CreateCrashGameWinNotification(const INotification& notification,
                                         const CrashGameWinNotificationProperties& original) const;
  // This banner and the next are plain copies without content from a notification.
  Banner* CreateMissionChaseCompletedNotification(const Banner& original) const;
  Banner* CreateFrenzyMissionCompletedNotification(const Banner& original) const;

  // Returns the T of a downloaded template and keeps the template alive. Null if the template or its T is missing.
  template <class T>
  Task<std::shared_ptr<T>> LoadNotificationAsset(const NotificationDefinition& definition, ProgressSink progress = {},
                                                 CancellationToken token = {}) const {
    // The definition is read only during this call, so it may be a temporary as long as its
    // strings are still alive.
    return LoadNotificationAsset<T>(AssetNameOf(definition), definition.BundleName, definition.BundleGroup,
                                    std::move(progress), std::move(token));
  }
  // For an asset chosen by the caller: the orientation is not considered, and the name is used as
  // given.
  template <class T>
  Task<std::shared_ptr<T>> LoadNotificationAsset(std::string_view assetName, std::string_view bundleName,
                                                 std::string_view bundleGroup, ProgressSink progress = {},
                                                 CancellationToken token = {}) const {
    return RootOf<T>(LoadTemplate(assetName, bundleName, bundleGroup, std::move(progress), std::move(token)));
  }

 private:
  // The name to load for the current orientation. The view points into the strings behind the
  // definition and owns nothing.
  std::string_view AssetNameOf(const NotificationDefinition& definition) const;
  Task<std::shared_ptr<GameObject>> LoadTemplate(std::string_view assetName, std::string_view bundleName,
                                                 std::string_view bundleGroup, ProgressSink progress,
                                                 CancellationToken token) const;
  // A coroutine that waits for the template and then looks for its T. It is static and takes the
  // task by value, so after the call it no longer depends on the factory or on the caller's
  // variables.
  template <class T>
  static Task<std::shared_ptr<T>> RootOf(Task<std::shared_ptr<GameObject>> loading) {
    const std::shared_ptr<GameObject> original = co_await loading;
    // Covers both failures: no template was loaded, or the template has no component of type T.
    T* root = original ? original->Get<T>() : nullptr;
    // Points at the component but shares ownership of the whole game object. A pointer that owned
    // only the component would let the template go when this coroutine ends, and the component
    // with it.
    co_return root ? std::shared_ptr<T>(original, root) : nullptr;
  }

  assets::IAssetBundlesProviderModel& _bundles = Inject<assets::IAssetBundlesProviderModel>();
  views::IQuellstarOrientationManager& _orientation = Inject<views::IQuellstarOrientationManager>();
};

}  // namespace qs::notifications
