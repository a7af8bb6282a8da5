#pragma once

#include <string>
#include <vector>

#include "api/user_profiles/records.h"
#include "client/features/account/profile/player_profile_stats_model.h"

namespace qs::account {

// The test sets the profile, and settles what the model was asked.
class FakePlayerProfileStatsModel : public Object, public IPlayerProfileStatsModel {
 public:
  using Profile = collections::MutableBindableProperty<std::shared_ptr<api::user_profiles::IUserProfile>>;

  Profile Current;
  int NameLength = 20;
  int Fetches = 0;
  std::vector<std::string> Names;  // that the player has asked for
  std::shared_ptr<Promise<>> Fetching = Make<Promise<>>();
  std::shared_ptr<Promise<>> Renaming = Make<Promise<>>();

  Profile& PlayerProfile() override { return Current; }
  int MaxNameLength() const override { return NameLength; }
  std::shared_ptr<IPromise<>> Startup() override {
    ++Fetches;
    return Fetching;
  }
  std::shared_ptr<IPromise<>> ChangeUserName(const std::string& name) override {
    Names.push_back(name);
    return Renaming;
  }
};

}  // namespace qs::account
