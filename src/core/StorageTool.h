// Where in the world the device is, and single objects kept in files of their own.
#pragma once

#include "engine/assets/Json.h"

#include <string>

namespace Tools
{
enum class LocalAreaType : int
{
    unknown,
    China,
    Other
};

struct StorageTool
{
    static std::string CountryCode() { return AndroidGetCountry(); }
    static std::string AndroidGetCountry(); // "CN"; empty when the device does not say
    static LocalAreaType GetLocalAreaType();
    static const std::string& cfg_BasePath();

    // One file for each class of objects that can be written as JSON: to and from it by ToJson and FromJson.
    template <class Model> static void SaveClassToLocal(const Model& model)
    {
        WriteObject(std::string(Model::FileName), model.ToJson());
    }
    template <class Model> static void LoadClassFromLocal(Model& model) // unchanged without a file
    {
        if (const Json stored = ReadObject(std::string(Model::FileName)); !stored.IsNull())
            model.FromJson(stored);
    }

private:
    static void WriteObject(const std::string& name, const Json& content);
    static Json ReadObject(const std::string& name);
};
} // namespace Tools
