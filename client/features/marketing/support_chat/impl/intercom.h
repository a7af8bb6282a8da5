#pragma once

#include <map>
#include <string>

#include "base/event.h"
#include "base/object.h"

namespace qs::marketing {

// The chat's SDK, behind the Java class through which the application drives it. Failures throw.
class Intercom final : public Object {
 public:
  using Attributes = std::map<std::string, std::string>;

  Event<int> UnreadConversationCountDidChange;

  void SetDebugLog(bool isOn);
  void SetShowInAppMessages(bool areShown);
  void SetShowLauncher(bool isShown);

  // Starts the SDK, which happens only once, even after a logout.
  void Initialise(const std::string& apiKey, const std::string& appId);
  void InitSecureMode(const std::string& secureHash);
  void RegisterForLaterInitialisation();

  // Needs an id or an e-mail address.
  void RegisterUser(const std::string& userId, const std::string& email, const Attributes& attributes = {});
  void RegisterAnonymousUser();
  // Adds to the user's data the custom attributes that it lacks, and sends all of it.
  void UpdateUserAttributes(Attributes& userData, const Attributes& customAttributes = {});
  void Logout();

  void PresentMessenger();
  void ShowMessageComposer(const std::string& message = {});
  void DisplayArticle(const std::string& id);
  void DisplayCarousel(const std::string& id);
  void HideIntercom();
  void SetBottomPadding(float padding);

  int GetUnreadConversationCount() const;
  void RegisterEvent(const std::string& name, const Attributes& data = {});

 private:
  void Debug(const char* line) const;

  bool _logsDebugLines = false;
  bool _isInitialised = false;
};

}  // namespace qs::marketing
