#pragma once

#include <functional>
#include <string>

#include "base/task.h"

namespace qs::assets {

// Adds request headers to the downloads of one cache group.
class IQuellstarWebCacheReader {
 public:
  virtual ~IQuellstarWebCacheReader() = default;

  // Every later download of the group carries the header. Of several values for one name, the server gets the last.
  virtual void SetRequestHeaderForGroup(const std::string& group, std::string name, std::string value) = 0;

  // For a value that expires, such as an access token: every download of the group awaits the function, and fails if it
  // fails. Replaces all earlier headers of that name in the group.
  using HeaderSource = std::function<Task<std::string>()>;
  virtual void SetRequestHeaderSourceForGroup(const std::string& group, std::string name, HeaderSource source) = 0;
};

}  // namespace qs::assets
