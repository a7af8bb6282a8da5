/*
 * Signs the player in to the chat and out of it, and keeps the chat switched off while it is not
 * set up. Initialize goes through SignIn and RegisterUser to the SDK wrapper, and _isEnabled turns
 * true only once they have returned without an exception. While it is false, the messenger and
 * Logout only log, and the unread count is 0. ServiceStatusChanged tells listeners how a sign-in
 * or logout went.
 */
#include "client/features/marketing/support_chat/impl/intercom_service.h"

#include "base/log/log.h"
#include "client/features/marketing/support_chat/impl/intercom.h"
#include "client/features/marketing/support_chat/impl/intercom_user.h"

namespace qs::marketing {

bool IntercomService::IsEnabled() const {
  if (!_isEnabled) Log::Debug(this, "IntercomDisabledState - IsEnabled - get:false");
  return _isEnabled;
}

void IntercomService::Initialize(const std::string& apiKey, const std::string& appId, const std::string& userId) {
  _isEnabled = false;  // if the SDK fails
  SignIn(apiKey, appId, userId);
  _isEnabled = true;
}

void IntercomService::SignIn(const std::string& apiKey, const std::string& appId, const std::string& userId) {
  Log::Debug(this, "Initialization of Intercom is started");
  if (!userId.empty()) {
    _forcedUserId = userId;
    Log::Debug(this, "New Consolidated User ID is set");
  }
  // An id from an earlier call is kept when userId is empty, and _user.UserId counts only while no
  // call has given one.
  const std::string& id = _forcedUserId.empty() ? _user.UserId : _forcedUserId;
  if (id.empty() && _withoutUser == std::pair(apiKey, appId)) {
    return Log::Debug(this, "Attempt to initialise twice with the same user. Attempt is ignored");
  }
  // Remembers the keys of a start without a user, so that a repeat can be skipped. With a user id,
  // RegisterUser clears them again through LogoutUser.
  _withoutUser.emplace(apiKey, appId);
  _intercom.Initialise(apiKey, appId);
  RegisterUser(id);
  _intercom.SetShowLauncher(false);  // the lobby has a button of its own
  _intercom.SetShowInAppMessages(false);
}

void IntercomService::RegisterUser(const std::string& id) {
  if (id.empty()) {
    ServiceStatusChanged(ServiceState::UserNotRegistered);
    return Log::Warn(this, "Attempting to register an Intercom user with null user or missing UserId");
  }
  // Ends any earlier session first, so listeners see NotReady and then Ready.
  LogoutUser();
  Log::Debug(this, _forcedUserId.empty() ? "Consolidated user ID will not be used to register Intercom user"
                                         : "Consolidated user ID will be used to register Intercom user");
  _intercom.RegisterUser(id, _user.EmailAddress);
  ServiceStatusChanged(ServiceState::Ready);
}

void IntercomService::LogoutUser() {
  Log::Debug(this, "Logout of Intercom");
  _withoutUser.reset();
  _intercom.Logout();
  ServiceStatusChanged(ServiceState::NotReady);
}

int IntercomService::GetUnreadConversationCount() const {
  if (_isEnabled) return _intercom.GetUnreadConversationCount();
  Log::Debug(this, "IntercomDisabledState - GetUnreadConversationCount");
  return 0;
}

void IntercomService::PresentMessenger() {
  if (_isEnabled) return _intercom.PresentMessenger();
  Log::Debug(this, "IntercomDisabledState - PresentMessenger");
}

void IntercomService::Logout() {
  if (!_isEnabled) return Log::Debug(this, "IntercomDisabledState - Logout");
  // Switched off before the SDK is called, so the chat stays off even if that call throws.
  _isEnabled = false;
  LogoutUser();
}

}  // namespace qs::marketing
