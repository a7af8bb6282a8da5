/*
 * Connects the user profile endpoints with the rest of the client. Initialize subscribes to the
 * init data, which brings the name limit and the profile language. Requests go straight to the
 * API, and a fetched profile is announced through an event.
 */
#include "client/features/account/impl/profile_service.h"

#include <utility>

#include "api/init/records.h"
#include "api/shared/records.h"
#include "api/user_profiles/client.h"
#include "client/core/network/data_router.h"

namespace qs::account {

void ProfileService::Initialize() { _dataRouter.Subscribe<api::init::IInitData>({this, &ProfileService::OnInitData}); }

void ProfileService::OnInitData(const std::shared_ptr<api::init::IInitData>& data) {
  // Any of these records can be absent; the limit then keeps its former value.
  if (data->Settings && data->Settings->PlayerProfile) _maxNameLength = data->Settings->PlayerProfile->NameMaxChar;
  if (data->User) PlayerProfileLanguageReceived(data->User->ProfileLanguage);
}

// The event is raised before the task completes, so whoever awaits the task finds the listeners
// already served. A failed request throws at co_await and raises no event.
Task<> ProfileService::RequestPlayerProfile() { PlayerProfileReceived(co_await _api.GetUserProfile(true, true, true)); }

Task<> ProfileService::ChangeUserName(std::string name, CancellationToken cancellation) {
  return _api.SetUserProfileName(std::move(name), std::move(cancellation));
}

Task<> ProfileService::UpdatePlayerProfile(std::string language, CancellationToken cancellation) {
  return _api.SetUserProfileLanguage(std::move(language), std::move(cancellation));
}

}  // namespace qs::account
