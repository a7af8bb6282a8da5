/*
 * Reads the JSON text of a fake push message and passes it to a callback, either straight from a
 * file or after a web request.
 */
#include "client/core/debug/fake_push_notification_publisher.h"

#include "base/exception.h"
#include "client/core/utils/engine/virtual_engine.h"
#include "client/core/utils/json_helper.h"
#include "engine/files/files.h"
#include "engine/net/web_request.h"

namespace qs::debug {

RoutineHandle FakePushNotificationPublisher::Start(Routine routine) {
  return utils::EngineHelper::Instance().StartRoutine(std::move(routine));
}

// Both parameters are taken by value so that the coroutine owns them across its yields.
Routine FakePushNotificationPublisher::Read(std::string path, std::function<void(const std::string&)> publish) {
  if (path.find("://") == std::string::npos) {
    publish(utils::JSonHelper::ReadJsonFromFile(path));
    co_return;
  }
  WebRequest loader(path);
  loader.Send();
  // Yields at least once, so a download never publishes in the frame that started it, even if it
  // finishes at once.
  do co_yield Wait::NextFrame();
  while (!loader.IsDone());
  // Comes before publishing, so subscribers get nothing from a failed download.
  if (loader.Answer().Result != WebRequestResult::Success) throw IoException(loader.Answer().Error);
  publish(DecodeText(loader.Answer().Body));
}

}  // namespace qs::debug
