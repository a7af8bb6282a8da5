#include "sandbox/backend/feature.h"

namespace qs::sandbox {
namespace {

class Account final : public Feature {
 public:
  explicit Account(Backend& backend) : Feature(backend) {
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
};

const FeatureOf<Account> kAccount;

}  // namespace
}  // namespace qs::sandbox
