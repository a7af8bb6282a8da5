#pragma once

#include <memory>
#include <string>

#include "base/cancellation.h"
#include "base/task.h"

namespace qs::app {
class IAlarmScheduler;
}
namespace qs::assets {
class ICachedTexture;
class ITextureDownloadModel;
}  // namespace qs::assets

// What the menu and the popup have in common.
namespace qs::inbox {

class ICrmInboxPushService;

// The backend confirms a click on the push channel, so wait for that to open before sending the click. Completes with
// false if it stays closed for 10 seconds.
Task<bool> WaitForPushChannel(ICrmInboxPushService& channel, app::IAlarmScheduler& alarms, CancellationToken token);

// Completes with null if the URL is empty. The picture stays loaded as long as anybody holds the result.
Task<std::shared_ptr<assets::ICachedTexture>> LoadPicture(assets::ITextureDownloadModel& textures, std::string url,
                                                          CancellationToken token);

}  // namespace qs::inbox
