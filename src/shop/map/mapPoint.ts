import gcoord from 'gcoord';
import { leadingNumber, toNumber } from '../../util/numbers';

/** A place on the map, in degrees of the Chinese system: the platform and the map makers measure in it. */
export interface MapPoint {
  latitude: number;
  longitude: number;
}

/** The place that two texts of the service name; nothing when one of them is no number. */
export function pointOfTexts(lat?: string, lng?: string): MapPoint | undefined {
  const latitude = leadingNumber(lat);
  const longitude = leadingNumber(lng);
  return latitude === undefined || longitude === undefined ? undefined : { latitude, longitude };
}

/** Phones and public maps measure in the world's system: some hundred metres away, on a campus the next building. */
export function pointOfWorld<Place extends MapPoint>(place: Place): Place {
  const { WGS84, GCJ02, transform } = gcoord;
  const [longitude, latitude] = transform([place.longitude, place.latitude], WGS84, GCJ02);
  return { ...place, longitude, latitude };
}

export function roundCoordTo3Decimals(degrees: number): number {
  return Math.round(degrees * 1000) / 1000;
}

/** 31.2 is written as "31.200". */
export function formatCoordString3(degrees: number): string {
  return roundCoordTo3Decimals(degrees).toFixed(3);
}

export function roundedPoint({ latitude, longitude }: MapPoint): MapPoint {
  return {
    latitude: roundCoordTo3Decimals(latitude),
    longitude: roundCoordTo3Decimals(longitude),
  };
}

export function isValidChinaMapCoord(latitude: number, longitude: number): boolean {
  return latitude >= 3 && latitude <= 55 && longitude >= 73 && longitude <= 136;
}

/** A point in China, also of a pair that was given the other way round. */
export function normalizeChinaMapLatLng(lat: number, lng: number): MapPoint | undefined {
  const isSwapped = lat >= 70 && lng >= 3 && lng <= 55;
  const [latitude, longitude] = isSwapped ? [lng, lat] : [lat, lng];
  if (!isValidChinaMapCoord(latitude, longitude)) return undefined;
  return roundedPoint({ latitude, longitude });
}

/** Reads "121.474,31.230", longitude first. */
export function parseLngLatText(text: string): MapPoint | undefined {
  const [longitude, latitude, ...others] = text.replace(/\s/g, '').split(',').filter(Boolean);
  if (others.length > 0) return undefined;
  return normalizeChinaMapLatLng(toNumber(latitude) ?? NaN, toNumber(longitude) ?? NaN);
}
