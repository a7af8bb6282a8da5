#pragma once

#include <string>

namespace qs::device {

// The running Android build, read at construction.
struct AndroidVersion {
  AndroidVersion();

  // Lists the fields under Android's names, separated by ";".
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
