/*
 * Stands in for the profile statistics model, counting the calls to Startup and leaving their
 * promise pending until the test settles it.
 */
#pragma once

#include <memory>
#include <string>

#include "api/user_profiles/records.h"
#include "client/features/account/profile/player_profile_stats_model.h"

namespace qs::account {

// The test sets the profile, and settles what the model was asked.
class FakePlayerProfileStatsModel : public Object, public IPlayerProfileStatsModel {
 public:
  using Profile = collections::MutableBindableProperty<std::shared_ptr<api::user_profiles::IUserProfile>>;

  Profile Current;
  int Fetches = 0;
  // Handed to each Startup call, so settling it once answers them all; replace it to give a later
  // call a different outcome.
  std::shared_ptr<Promise<>> Fetching = Make<Promise<>>();

  Profile& PlayerProfile() override { return Current; }
  int MaxNameLength() const override { return 20; }
  std::shared_ptr<IPromise<>> Startup() override {
    ++Fetches;
    return Fetching;
  }
  std::shared_ptr<IPromise<>> ChangeUserName(const std::string&) override { return nullptr; }
};

}  // namespace qs::account
