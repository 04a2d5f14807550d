#include "analytics/attribution/AttributionWrapper.h"

#include <spdlog/spdlog.h>

#include "analytics/links/DeeplinkWrapper.h"
#include "analytics/settings/AnalyticsConfig.h"
#include "engine/content/Services.h"
#include "platform/attribution/IAttributionService.h"
#include "platform/links/AppLinks.h"

static const ServiceKind<AttributionWrapper> attributionWrapperKind;

void AttributionWrapper::Initialize(const std::string& userId) {
    IAttributionService& service = _needs->iAttributionService;
    _lifetime.Add(service.DeferredDeeplinkReceived.Subscribe(
        [this](const std::string& url) { OnDeferredDeeplinkReceived(url); }));
    _lifetime.Add(
        _needs->appLinks.Opened.Subscribe([this](const std::string& url) { _needs->deeplinkWrapper.ParseLink(url); }));
    _lifetime.Add(service.AttributionChanged.Subscribe([] { spdlog::warn("Attribution changed"); }));
    service.Start(_needs->analyticsConfig.AppToken, userId);
    _needs->deeplinkWrapper.ParseLink(_needs->appLinks.launched);
    spdlog::debug("Application absolute url: {}", _needs->appLinks.launched);
}

void AttributionWrapper::TryIdentify(const std::string& userId) const { _needs->iAttributionService.SetUserId(userId); }

void AttributionWrapper::TrackEvent(const std::string& key) const {
    const auto& tokens = _needs->analyticsConfig.EventTokens;
    if (const auto token = tokens.find(key); token != tokens.end())
        _needs->iAttributionService.Track({.token = token->second});
}

void AttributionWrapper::TrackPurchase(double amount, const std::string& currency,
                                       const std::string& transactionId) const {
    const auto& tokens = _needs->analyticsConfig.EventTokens;
    if (const auto token = tokens.find("in_app_purchase"); token != tokens.end())
        _needs->iAttributionService.Track({token->second, amount, currency, transactionId});
}

void AttributionWrapper::TrackRevenue(const AdInformation& ad) const { _needs->iAttributionService.TrackRevenue(ad); }

void AttributionWrapper::OnDeferredDeeplinkReceived(const std::string& url) const {
    spdlog::debug("Application absolute url: {}", _needs->appLinks.launched);
    spdlog::debug("Attribution: OnDeferredDeeplinkReceived: {}", url);
    _needs->deeplinkWrapper.ParseLink(url);
}
