#pragma once

#include <exception>
#include <string>
#include <vector>

#include "base/callback.h"

namespace qs::errors {

// A failure as the player is told of it. Features keep theirs as templates, and report a copy with what is known of the
// case at hand.
class Error {
 public:
  Error(std::string description, std::string title);

  // Where nothing more is known.
  static const Error& GenericError();

  std::string Title;  // keys of translations
  std::string Description;

  // Each copy has the same texts, and of the rest only what its name says.
  Error Clone() const { return Error(Description, Title); }
  Error CloneWithException(std::exception_ptr exception) const;
  Error CloneWithCallbacks() const;
  // For the error reporter. Keeps the exception and the metadata as well.
  Error CloneWithMetadata(std::string stackTrace, std::string uid, Action callback) const;

  // The same texts.
  bool IsEqual(const Error& other) const { return Title == other.Title && Description == other.Description; }

  // Replaces the entry at the index, or adds one at the end where there is none. Ignores blank text.
  void AddMetadata(int index, std::string value);

  const std::vector<std::string>& Metadata() const { return _metadata; }
  const std::exception_ptr& Exception() const { return _exception; }
  const Action& CallBack() const { return _callBack; }  // once the player has dismissed it
  const std::string& StackTrace() const { return _stackTrace; }
  const std::string& Uid() const { return _uid; }

 private:
  Action _callBack;
  std::exception_ptr _exception;
  std::vector<std::string> _metadata;
  std::string _stackTrace;
  std::string _uid;
};

}  // namespace qs::errors
