#pragma once

#include <exception>
#include <string>
#include <vector>

#include "base/callback.h"

namespace qs::errors {

class CataloguedError;

// An error as it is shown to the player. Features define their errors as templates, and report a copy with the details
// of the actual failure.
class Error {
 public:
  Error(std::string description, std::string title);

  static const CataloguedError ApplicationStart;
  static const CataloguedError ApplicationStartConnectionError;
  static const CataloguedError InvalidBonus;
  static const CataloguedError UnableToSubmitDetails;
  static const CataloguedError GenericError;  // when no specific error applies
  static const CataloguedError Maintenance;

  std::string Title;  // both are localisation keys
  std::string Description;

  // Each clone copies the title and the description, plus only what the method's name says.
  Error Clone() const { return Error(Description, Title); }
  Error CloneWithException(std::exception_ptr exception) const;
  Error CloneWithCallbacks() const;
  // For the error reporter. Keeps the exception and the metadata as well.
  Error CloneWithMetadata(std::string stackTrace, std::string uid, Action callback) const;

  // Compares the title and the description only.
  bool IsEqual(const Error& other) const { return Title == other.Title && Description == other.Description; }

  // Replaces the entry at the index, or appends one if there is no such entry. Ignores blank text.
  void AddMetadata(int index, std::string value);

  const std::vector<std::string>& Metadata() const { return _metadata; }
  const std::exception_ptr& Exception() const { return _exception; }
  const Action& CallBack() const { return _callBack; }  // runs when the player dismisses the popup
  const std::string& StackTrace() const { return _stackTrace; }
  const std::string& Uid() const { return _uid; }

 private:
  Action _callBack;
  std::exception_ptr _exception;
  std::vector<std::string> _metadata;
  std::string _stackTrace;
  std::string _uid;
};

// A constexpr catalogue entry. Call it to create the Error: PaymentError::LoadCatalog().
class CataloguedError {
 public:
  constexpr explicit CataloguedError(const char* description, const char* title = "ERROR_GENERIC_TITLE")
      : _description(description), _title(title) {}

  Error operator()() const { return Error(_description, _title); }

 private:
  const char* _description;
  const char* _title;
};

inline constexpr CataloguedError Error::ApplicationStart{"ERROR_APPLICATION_STARTUP_FAILED"};
inline constexpr CataloguedError Error::ApplicationStartConnectionError{"ERROR_APPLICATION_STARTUP_CONNECTION_FAILED"};
inline constexpr CataloguedError Error::InvalidBonus{"ERROR_BONUS_INVALID"};
inline constexpr CataloguedError Error::UnableToSubmitDetails{"ERROR_CRM_DETAILS_NOT_SENT"};
inline constexpr CataloguedError Error::GenericError{"ERROR_GENERIC"};
inline constexpr CataloguedError Error::Maintenance{"Scheduled maintenance"};  // a text, not a key

}  // namespace qs::errors
