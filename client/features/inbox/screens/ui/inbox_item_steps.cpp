/*
 * Holds two waits that come before an item is used: for the push channel and for its picture. Both
 * pass the caller's token to the wait, and both tie what they acquire, an alarm or a hold on a
 * texture, to an object whose destruction gives it back, so cancellation needs no extra code.
 */
#include "client/features/inbox/screens/ui/inbox_item_steps.h"

#include "base/promise_bridge.h"
#include "base/scope_guard.h"
#include "client/core/app/alarm_scheduler.h"
#include "client/core/assets/cached_texture.h"
#include "client/core/assets/texture_download_model.h"
#include "client/features/inbox/crm_inbox_push_service.h"
#include "engine/waits.h"

namespace qs::inbox {
namespace {

constexpr int kChannelRecoverySeconds = 10;

// Wraps the texture in a second shared pointer whose deleter owns the first. Retain is thus
// matched by one Release, when the last copy of the result goes.
std::shared_ptr<assets::ICachedTexture> KeepLoaded(std::shared_ptr<assets::ICachedTexture> picture) {
  picture->Retain();
  auto* const raw = picture.get();
  return {raw, [picture = std::move(picture)](auto*) { picture->Release(); }};
}

}  // namespace

Task<bool> WaitForPushChannel(ICrmInboxPushService& channel, app::IAlarmScheduler& alarms, CancellationToken token) {
  if (channel.IsSubscribed()) co_return true;
  // Shared with the alarm's callback, which then does not refer to this coroutine's frame.
  const auto isLate = std::make_shared<bool>(false);
  const auto alarm = alarms.ScheduleAlarm(TimeSpan::FromSeconds(kChannelRecoverySeconds), [isLate] { *isLate = true; });
  const ScopeGuard cancel([&] { alarm->Cancel(); });
  co_await WaitUntil([&channel, isLate] { return channel.IsSubscribed() || *isLate; }, token);
  // Asks again, since the wait ends either by the subscription or by the alarm.
  co_return channel.IsSubscribed();
}

Task<std::shared_ptr<assets::ICachedTexture>> LoadPicture(assets::ITextureDownloadModel& textures, std::string url,
                                                          CancellationToken token) {
  auto cached = textures.GetCachedTexture(url);
  if (!cached) co_return nullptr;
  // Taken before the wait, so that a failed or cancelled download also releases the texture.
  const auto picture = KeepLoaded(std::move(cached));
  co_await ToTask(picture->DownloadPromise(), token);
  co_return picture;
}

}  // namespace qs::inbox
