#pragma once

#include <string>

namespace qs::marketing {

// Who chats with the support, unless the backend names him otherwise. The container has the one of this process.
struct IntercomUser {
  std::string UserId;
  std::string EmailAddress;
};

using IIntercomUser = const IntercomUser;

}  // namespace qs::marketing
