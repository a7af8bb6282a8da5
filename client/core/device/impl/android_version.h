#pragma once

#include <string>

namespace qs::device {

// The build of Android that runs here, read when this is made.
struct AndroidVersion {
  AndroidVersion();

  // The fields by Android's names, separated by ";".
  std::string ToString() const;

  int SdkInt;          // the API level
  std::string BaseOs;  // from level 23 on, like the next two
  std::string SecurityPatch;
  int PreviewSdkInt = -1;
  std::string Codename;
  std::string Incremental;
  std::string Release;
  std::string Sdk;
};

}  // namespace qs::device
