/*
 * Plain data for a Facebook profile, with text fields that are empty until filled.
 */
#pragma once

#include <memory>
#include <string>

namespace qs::account {

struct FacebookLocation {
  std::string Id;
  std::string Name;
};

struct FacebookUser {
  std::string Id;
  std::string Name;
  std::string FirstName;
  std::string LastName;
  std::string Link;
  std::string Gender;
  std::string EMail;
  std::string Locale;
  std::string Bio;
  std::string Birthday;
  std::string ProfileImageUrl;
  std::string LargeProfileImageUrl;
  // Null unless set, so check it before reading. Copies of a user share the same location.
  std::shared_ptr<const FacebookLocation> Location;
  std::string TrackingMode;
  std::string TimeZone;
};

}  // namespace qs::account
