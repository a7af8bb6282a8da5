/*
 * Declares the model that implements the profile service on top of the injected profile API and
 * data router. Its one piece of state is the name limit, which init data fills once Initialize has
 * subscribed.
 */
#pragma once

#include <memory>
#include <string>
#include <utility>

#include "api/init/forward.h"
#include "base/container.h"
#include "client/core/account/profile_service.h"
#include "client/core/wiring/model.h"

namespace qs::api::user_profiles {
class IUserProfilesApi;
}
namespace qs::network {
class IDataRouterService;
}

namespace qs::account {

class ProfileService final : public Model, public IProfileService {
 public:
  void Initialize() override;

  int MaxNameLength() const override { return _maxNameLength; }
  Task<> RequestPlayerProfile() override;
  // Taken by value because the text is moved on into the request.
  Task<> ChangeUserName(std::string name, CancellationToken cancellation) override;
  Task<> UpdatePlayerProfile(std::string language, CancellationToken cancellation) override;

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);

  api::user_profiles::IUserProfilesApi& _api = Inject<api::user_profiles::IUserProfilesApi>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  // 0 means that no limit has arrived yet.
  int _maxNameLength = 0;
};

}  // namespace qs::account
