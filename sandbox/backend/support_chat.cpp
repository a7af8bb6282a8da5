#include "sandbox/backend/feature.h"

namespace qs::sandbox {
namespace {

// Lets each player into the support chat, which is an application of the phone: see phone/support_chat.h.
class SupportChatSettings final : public Feature {
 public:
  explicit SupportChatSettings(Backend& backend) : Feature(backend) {
    backend.AddTo("/init", [this](const Request&) {
      const JsonObject chat{
          {"app_id", "sandbox"}, {"api_key", "chat-key"}, {"user_id", _player.Get("game_account_id")}};
      return JsonObject{{"settings", JsonObject{{"intercomio", chat}}}};
    });
  }
};

const FeatureOf<SupportChatSettings> kSupportChat;

}  // namespace
}  // namespace qs::sandbox
