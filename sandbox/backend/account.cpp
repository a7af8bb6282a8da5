#include "base/time.h"
#include "sandbox/backend/feature.h"

namespace qs::sandbox {
namespace {

constexpr int kBearerTokenSeconds = 3600;

class Account final : public Feature {
 public:
  explicit Account(Backend& backend) : Feature(backend) {
    backend.Route("GET /auth", [this](const Request&) {
      return Success(JsonObject{{"jwt", "sandbox-bearer-" + std::to_string(++_bearerTokens)},
                                {"expiry", DateTime::UtcNow().ToUnixSeconds() + kBearerTokenSeconds}});
    });
    backend.Route("GET /user", [this](const Request&) { return Success(_player.ToJson()); });
    backend.Route("/user_flags", [this](const Request&) { return Success(_flags); });
    backend.Route("POST /user_flags/update", [this](const Request& request) {
      _flags = Merged(_flags, request.JsonBody());
      return Success();
    });
    backend.Route("/user_profiles/profile_name", [this](const Request& request) {
      _player.Set("name", request.Text("name"));
      return Success();
    });
    backend.Route("/user_profiles/profile_language", [this](const Request& request) {
      _player.Set("profile_language", request.Text("profile_language"));
      return Success();
    });
    backend.Route("/platform_accounts/deactivate", [this](const Request& request) {
      _backend.Deactivate(request.Text("api_token"));
      return Success(_backend.File("answers/platform_accounts/deactivate.json"));
    });
  }

 private:
  Json _flags = _backend.File("answers/user_flags.json");
  int _bearerTokens = 0;
};

const FeatureOf<Account> kAccount;

}  // namespace
}  // namespace qs::sandbox
