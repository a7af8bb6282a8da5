/*
 * Builds the copies of an error that carry the details of a failure. The variants start from the
 * two texts and add their fields to the copy, so the source stays unchanged.
 */
#include "client/core/errors/error.h"

#include "base/text.h"

namespace qs::errors {

Error::Error(std::string description, std::string title)
    : Title(std::move(title)), Description(std::move(description)) {}

Error Error::CloneWithException(std::exception_ptr exception) const {
  Error clone = Clone();
  clone._exception = std::move(exception);
  return clone;
}

Error Error::CloneWithCallbacks() const {
  Error clone = Clone();
  clone._callBack = _callBack;
  return clone;
}

Error Error::CloneWithMetadata(std::string stackTrace, std::string uid, Action callback) const {
  Error clone = CloneWithException(_exception);
  clone._metadata = _metadata;
  clone._stackTrace = std::move(stackTrace);
  clone._uid = std::move(uid);
  // Replaces the callback instead of keeping the source's: a null argument leaves the copy without
  // one.
  clone._callBack = std::move(callback);
  return clone;
}

void Error::AddMetadata(int index, std::string value) {
  if (Trim(value).empty()) return;
  // With two entries, index 1 overwrites the second, while 5 or -1 appends a third at index 2.
  if (index >= 0 && index < static_cast<int>(_metadata.size())) {
    _metadata[static_cast<std::size_t>(index)] = std::move(value);
  } else {
    _metadata.push_back(std::move(value));
  }
}

}  // namespace qs::errors
