export interface FilmCity {
  id?: number
  /** Sent with every request that is about a city. */
  cityId: number | string
  regionName: string
  /** Syllables parted by blanks. */
  pinYin: string
}

export interface FilmCityGroup {
  /** The letter that its cities begin with, or "hot". */
  first_char: string
  children: FilmCity[]
}

export interface CinemaArea {
  areaId: number
  areaName: string
}

export interface FilmInfo {
  filmId: number
  name: string
  pic: string
  director: string
  cast: string
  filmTypes: string
  /** Minutes. */
  duration: number
  /** Begins with the date. */
  publishDate: string
  /** The audience's score. */
  grade: string
  /** 1 is on show, anything else still to come. */
  showStatus: number | string
}

export interface FilmShowDate {
  date: string
  title: string
}

export interface Cinema {
  cinemaId: number
  cinemaName: string
  address: string
  /** The lowest price in fen; 0 when there is none. */
  netPrice?: number
  distance_km?: number
}

/** One show of a film in a cinema. Prices are yuan. */
export interface FilmSchedule {
  showId: string
  cinemaId: number
  filmName: string
  showDate: string
  /** When the film begins, and when it ends. */
  stopSellTime: string | number
  showTime: string | number
  /** Language and picture. */
  showVersionType: string
  hallName: string
  upPrice?: number | string
  /** What the cinema asks at its counter. */
  netPrice?: number
}
