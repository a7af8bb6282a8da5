/*
 * Declares the model that holds the profile received last. It is set from the service's event
 * rather than from the result of Startup, so a profile that someone else requested shows up here
 * too.
 */
#pragma once

#include <memory>
#include <string>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/account/profile/player_profile_stats_model.h"

namespace qs::account {

class IProfileService;

class PlayerProfileStatsModel final : public Model, public IPlayerProfileStatsModel {
 public:
  using Profile = std::shared_ptr<api::user_profiles::IUserProfile>;

  void Initialize() override;
  // Clears the profile but keeps the subscription made by Initialize.
  void Reset() override { _profile.Set(nullptr); }

  collections::IBindableProperty<Profile>& PlayerProfile() override { return _profile; }
  int MaxNameLength() const override;
  std::shared_ptr<IPromise<>> Startup() override;
  std::shared_ptr<IPromise<>> ChangeUserName(const std::string& name) override;

 private:
  void OnProfileReceived(const Profile& profile) { _profile.Set(profile); }

  IProfileService& _service = Inject<IProfileService>();
  collections::MutableBindableProperty<Profile> _profile;
};

}  // namespace qs::account
