#include "engine/native/scene_message.h"

#include "base/main_thread.h"
#include "engine/engine.h"
#include "engine/log/engine_log.h"
#include "engine/scene/scene.h"

namespace qs {

void SendSceneMessage(std::string object, std::string method, std::string text) {
  MainThread::Post([object = std::move(object), method = std::move(method), text = std::move(text)] {
    if (!Engine::IsRunning()) return;
    const GameObject* const found = Engine::Current().GetScene().Find(object);
    const auto receivers = found ? found->GetAll<ISceneMessageReceiver>() : std::vector<ISceneMessageReceiver*>();
    if (receivers.empty()) {
      return WriteToEngineLog(LogKind::Warning, "Nobody receives the message " + method + " to " + object);
    }
    for (ISceneMessageReceiver* each : receivers) each->OnMessage(method, text);
  });
}

}  // namespace qs
